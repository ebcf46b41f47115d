#!/bin/sh
# Takes the pictures of the readme anew, as the tour through the game shows them.
cd "$(dirname "$0")/.." || exit 1
. cmake/setup.sh
echo python3-pil | install_packages -
./play --content tests/content tests/plays/tour.play || exit 1
mkdir -p docs/pictures
/usr/bin/python3 - build/pictures/tour_[2-7]_*.png <<'END'
import sys
from PIL import Image
for path in sys.argv[1:]:
    name = path.removesuffix('.png').rpartition('_')[2]
    Image.open(path).convert('RGB').resize((640, 360), Image.LANCZOS).save(f'docs/pictures/{name}.jpg', quality=82, optimize=True)
END
