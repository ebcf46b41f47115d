# Prints the code points that the given folders use: as they stand, or by their hexadecimal digits.
import pathlib
import re
import sys

found = set(range(0x20, 0x17F)) | {0x200D, 0xFE0F}
for folder in sys.argv[1:]:
    for path in pathlib.Path(folder).rglob('*'):
        if path.is_file():
            text = path.read_text(errors='ignore')
            found |= {ord(letter) for letter in text if ord(letter) >= 0x80}
            found |= {int(digits, 16) for digits in re.findall(r'(?:\b|\\[uU]0*|0x)([0-9A-F]{4,5})\b', text)}
print(','.join(f'{code:X}' for code in sorted(found)))
