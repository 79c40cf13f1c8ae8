#!/usr/bin/env python3
"""Creates the fonts in assets/fonts for Japanese and traditional Chinese. They only contain characters that look different there than in
the font for simplified Chinese, which is used for all other characters. Run the script again when new words contain new characters. It also
creates the fonts for names and chat in Hebrew and Arabic. The Arabic one contains all joined forms of the letters.
  apt-get install python3-fonttools fonts-noto-core; /usr/bin/python3 tools/letters.py
"""
import subprocess, tempfile
from pathlib import Path
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont

ASSETS = Path(__file__).parent.parent / "assets"
FIRST_LETTER = 0x2E80
WEIGHTS = {"Regular": "400Regular", "Bold": "700Bold"}
COUNTRIES = {"JP": "cp932", "TC": "cp950"}
SCRIPTS = {
    "Hebrew": [*range(0x5B0, 0x5C8), *range(0x5D0, 0x5EB), *range(0x5F0, 0x5F5)],
    "Arabic": [0x60C, 0x61B, 0x61F, 0x640, *range(0x64B, 0x66E), 0x670, 0x6D4, *range(0x6F0, 0x6FA), *range(0xFB50, 0xFBB2), *range(0xFBFC, 0xFC00), *range(0xFE80, 0xFEFD)],
}


def written(country):
    """Returns the characters that can be typed in the country or occur in the game's texts in any language."""
    said = {ord(letter) for file in (ASSETS / "words").glob("*.txt") for letter in file.read_text("utf-8")}
    return {code for code in range(FIRST_LETTER, 0x30000) if code in said or chr(code).encode(COUNTRIES[country], "ignore")}


def shape(font, glyphs, code):
    pen = DecomposingRecordingPen(glyphs)
    glyphs[font.getBestCmap()[code]].draw(pen)
    return pen.value


def different(font, mainland, codes):
    glyphs, others = font.getGlyphSet(), mainland.getGlyphSet()
    return {code for code in codes if code in font.getBestCmap()
            and (code not in mainland.getBestCmap() or shape(font, glyphs, code) != shape(mainland, others, code))}


def save(font, codes, name):
    subsetter = Subsetter(Options(layout_features=[], hinting=False, notdef_outline=True, drop_tables=["GSUB", "GPOS", "GDEF", "BASE", "vhea", "vmtx", "VORG"]))
    subsetter.populate(unicodes=codes)
    subsetter.subset(font)
    target = ASSETS / f"fonts/NotoSans{name}.ttf"
    font.save(target)
    print(f"{target.name}: {len(codes)} letters, {target.stat().st_size:,} bytes")


for script, codes in SCRIPTS.items():
    for weight in WEIGHTS:
        save(TTFont(f"/usr/share/fonts/truetype/noto/NotoSans{script}-{weight}.ttf"), codes, f"{script}-{weight}")

with tempfile.TemporaryDirectory() as folder:
    for country in COUNTRIES:
        package = f"noto-sans-{country.lower()}"
        subprocess.run(["npm", "pack", "--silent", f"@expo-google-fonts/{package}"], cwd=folder, check=True, stdout=subprocess.DEVNULL)
        subprocess.run(f"tar xzf *{package}*.tgz", cwd=folder, check=True, shell=True)
        codes = written(country)
        for weight, style in WEIGHTS.items():
            font = TTFont(f"{folder}/package/{style}/NotoSans{country}_{style}.ttf")
            chosen = different(font, TTFont(ASSETS / f"fonts/NotoSansSC-{weight}.ttf"), codes)
            save(font, chosen, f"{country}-{weight}")
