# webfont.py FONT OUT: the plain letters of a font as the page needs them. Browsers take no font with a space in its name.
import sys
from fontTools import subset, ttLib

font = ttLib.TTFont(sys.argv[1])
letters = subset.Subsetter(subset.Options(drop_tables=['FFTM']))
letters.populate(unicodes=range(0x20, 0x7F))
letters.subset(font)
font['CFF '].cff.fontNames = ['Letters']
font.flavor = 'woff'
font.save(sys.argv[2])
