#!/usr/bin/python3
"""What is heard while the island grows, what its cats do, and small rewards. `island.py` makes all, `island.py build cat` what
begins so. The rules are those of effects.py.

Sounds of work come again and again until it is done, so they end in a short rest.
"""
import sys

import numpy as np

sys.dont_write_bytecode = True
from kit import (bell, bubble, chance, clock, curve, effect, glass, make_effects, mix, noise, sampled, shape,
                 sparkle, thump, tone, whoosh, wood)


def puff(centre, seconds=.06, width=None):
    """A short breath of noise that dies away, as of grass, sand or a broom."""
    return shape(noise(seconds, centre, width or centre * .5) * np.exp(-clock(seconds) * 5 / seconds), .002, seconds * .4)


def several(times, make, gain=0, spread=.3):
    """The same thing again at these moments, each time a little different."""
    return mix(*((t, make(), gain - chance.uniform(0, 3), chance.uniform(-spread, spread)) for t in times))


def rest(sound, seconds):
    """Silence that trimming leaves alone."""
    return mix((0, sound), (0, noise(seconds, 300., 200.), -43))


# ---------------------------------------------------------------- building

def hammer():
    return mix((0, wood(float(chance.uniform(190, 240)), .13, 1.)), (0, thump("G2", .1, 2.), -3), (0, puff(2600., .03), -9))


@effect(-18)
def build_wood():
    """As the builders strike who come for a house."""
    return rest(several((0, .625, 1.25), hammer), 1.875)


@effect(-19)
def build_stone():
    chip = lambda: mix((0, glass(float(chance.uniform(2100, 2600)), .12), -5), (0, wood("A5", .06, 1.), -2), (.03, puff(3200., .09), -13))
    return rest(several((0, .3, .6, .78), chip), 1.15)


@effect(-19)
def build_metal():
    clang = lambda: mix((0, bell(float(chance.uniform(760, 820)), .35), -2), (0, wood("C5", .08, 1.), -4))
    return rest(several((0, .34, .5, .84), clang), 1.2)


@effect(-18)
def build_pavement():
    stamp = lambda: mix((0, thump("C2", .16, 2.)), (0, puff(700., .1), -4), (.02, puff(2400., .06), -12))
    return rest(several((0, .3, .6), stamp), .95)


@effect(-17)
def build_sets_stone():
    return mix((0, thump("A1", .3, 2.2)), (0, puff(500., .16), -5), (.05, puff(2000., .2), -15), (.12, thump("C2", .12, 1.6), -9))


@effect(-20)
def broom():
    sweep = lambda: shape(noise(.3, curve(.3, 1800., 3400., 2300.), 1500.) * curve(.3, 0, 1, .5, 0), .02, .08)
    return rest(several((0, .42, .84), sweep, spread=.5), 1.3)


@effect(-18)
def trees_grow():
    leaves = several(np.linspace(.1, .8, 11), lambda: puff(float(chance.uniform(2400, 4600)), .1), -8, .7)
    return mix((0, shape(tone(curve(.6, 95., 120., 190.), (1, .5, .3)) * curve(.6, 0, 1, 0), .02, .1), -9), (0, leaves),
               (.3, wood("C5", .2), -8), (.42, wood("E5", .2), -8), (.54, wood("G5", .25), -7), (.66, glass("C6", .5), -14))


@effect(-17)
def put_down():
    return mix((0, bubble("G4", .08), -4), (.07, wood("D4", .16)), (.07, thump("D3", .12, 1.8), -2), (.09, puff(1500., .1), -14))


@effect(-13)
def build_done():
    """The house stands: a soft fall, and a small fanfare on it."""
    notes = ((.16, "C5"), (.27, "E5"), (.38, "G5"), (.56, "C6"))
    return mix((0, thump("C2", .34, 2.2), -1), (0, puff(900., .25), -9), *((t, sampled("marimba", n, .4), -3) for t, n in notes),
               *((t, glass(n, .6), -15) for t, n in notes), (.56, sparkle(8, .6), -13))


@effect(-18)
def fire_catches():
    cracks = several(np.sort(chance.uniform(.25, 1.1, 9)), lambda: puff(float(chance.uniform(1800, 4200)), .02), -5, .5)
    return mix((0, whoosh(.7, 250., 900., 500.), -2), (0, thump("E2", .3, 1.5), -9), (.2, cracks))


@effect(-18)
def water_runs():
    drops = several(np.sort(chance.uniform(0, 1.1, 26)), lambda: bubble(float(chance.uniform(420, 1300)), .07), -6, .6)
    return mix((0, drops), (0, noise(1.2, 800., 500.) * curve(1.2, 0, 1, 1, 0), -11))


# ---------------------------------------------------------------- clearing away

@effect(-18)
def rubble():
    stones = several(np.sort(chance.uniform(0, .6, 11)), lambda: mix((0, thump(float(chance.uniform(70, 150)), .1, 1.8)), (0, puff(1100., .08), -4)), 0, .6)
    return rest(mix((0, stones), (0, puff(600., .5), -8)), 1.05)


@effect(-18)
def planks():
    return rest(several((0, .09, .16, .3, .36), lambda: wood(float(chance.uniform(260, 520)), .16, .9), 0, .5), .85)


@effect(-20)
def grass_cut():
    cut = lambda: mix((0, puff(4200., .05), 0), (.045, puff(2900., .09), -5))
    return rest(several((0, .2, .4, .6), cut, spread=.5), .95)


# ---------------------------------------------------------------- the island opens and celebrates

@effect(-14)
def mist_clears():
    wind = noise(2., curve(2., 350., 1300., 600.), 420.) * curve(2., 0, .8, 1, 0)
    notes = zip((.5, .72, .94, 1.16, 1.5), ("G4", "A4", "C5", "E5", "G5"))
    return mix((0, wind, -5), *((t, sampled("harp", n, .9), -5, .2) for t, n in notes), (1.2, sparkle(12, .9), -13))


@effect(-17)
def acorns_paid():
    return several((0, .07, .13, .2, .26, .35), lambda: wood(float(chance.uniform(900, 1500)), .07, .7), 0, .5)


@effect(-16)
def work_begins():
    return mix((0, wood("C5", .14)), (.09, wood("G5", .16)), (.18, sampled("marimba", "C6", .4), -3), (.2, sparkle(5, .35), -13))


@effect(-19)
def firework_rises():
    return mix((0, shape(tone(curve(.75, 500., 900., 1500.), (1, .1)) * curve(.75, 0, 1, .4, 0), .02, .1), -9), (0, whoosh(.75, 900., 2200., 3200.), -3))


@effect(-15)
def firework_bursts():
    cracks = several(np.sort(chance.uniform(.12, 1.1, 24)), lambda: puff(float(chance.uniform(3000, 6500)), .025), -12, .8)
    return mix((0, thump("C2", .5, 3.)), (0, puff(900., .5), -3), (0, cracks), (.1, sparkle(8, .7), -17))


def propeller(rising):
    beat = .6 + .4 * np.sin(2 * np.pi * np.cumsum(curve(2.6, *((7., 13., 15.) if rising else (15., 12., 6.)))) / len(clock(1)))
    low = tone(curve(2.6, *((62., 88., 98.) if rising else (98., 86., 58.))), (1, .6, .4, .2))
    return (low * .5 + noise(2.6, 420., 240.)) * beat * curve(2.6, 0, 1, 1, 0)


@effect(-19)
def airship_leaves():
    return mix((0, propeller(True)), (.2, bell("G5", .8), -14), (.55, bell("G5", .8), -16))


@effect(-19)
def airship_comes():
    return mix((0, propeller(False)), (1.6, bell("E5", .8), -14), (1.95, bell("G5", .9), -14))


@effect(-17)
def ship_horn():
    call = lambda s: shape(tone(np.full(len(clock(s)), 130.8), (1, .8, .6, .35, .2)) + tone(np.full(len(clock(s)), 196.), (.7, .5, .3)), .06, .12)
    return mix((0, call(.45), 0), (.6, call(1.1), 0))


@effect(-22)
def bow_wave():
    return mix(*((t, noise(1.7, curve(1.7, 500., 1500., 700.), 500.) * curve(1.7, 0, 1, .4, 0), -3, p) for t, p in ((0, -.5), (1.1, .5))),
               (0, several(np.sort(chance.uniform(0, 2.4, 16)), lambda: bubble(float(chance.uniform(400, 1000)), .08), -13, .7)))


@effect(-11)
def splash():
    return mix((0, puff(1200., .45, 900.)), (0, thump("E2", .2, 2.), -7), (.1, several(np.sort(chance.uniform(0, .5, 9)), lambda: bubble(float(chance.uniform(500, 1300)), .07), -8, .6)))


@effect(-14)
def washed_ashore():
    """Back on the bank, wet to the skin: drops fall, and the ears are shaken."""
    ears = [(.34 + .05 * i, puff(float(chance.uniform(1900, 2900)), .045), -5 - abs(i - 2), .5 * (-1) ** i) for i in range(6)]
    drops = several(np.sort(chance.uniform(.05, .8, 7)), lambda: bubble(float(chance.uniform(600, 1300)), .07), -4, .6)
    return mix(*((.16 * i, sampled("pizzicato", n, .4), -2 * i, -.2 + .2 * i) for i, n in enumerate(("G4", "E4", "C4"))), (0, drops), *ears)


# ---------------------------------------------------------------- what cats do there; the game plays these softly

@effect(-9)
def cat_eats():
    bite = lambda: mix((0, puff(1300., .07, 900.)), (0, wood("D4", .05, .4), -8), (.05, puff(800., .05), -6))
    return several((0, .24, .46), bite, spread=.1)


@effect(-10)
def cat_drinks():
    lap = lambda: mix((0, bubble(float(chance.uniform(520, 700)), .06)), (.02, puff(2100., .03), -12))
    return several((0, .17, .34, .51), lap, spread=.1)


@effect(-10)
def cat_picks():
    return mix((0, puff(2600., .09), -3), (.06, bubble("G5", .07)), (.1, puff(3600., .1), -10))


@effect(-9)
def cat_strikes():
    return mix((0, whoosh(.16, 700., 2600., 1500.), -4), (.12, wood("E4", .14, 1.)), (.12, thump("G2", .12, 2.), -2))


@effect(-9)
def cat_throws():
    return mix((0, whoosh(.3, 1400., 4200., 2600.)), (.02, glass("E6", .3), -16))


@effect(-9)
def cat_conjures():
    return mix((0, thump("C3", .25, 1.7), -4), (0, puff(700., .4), -4), (.08, sparkle(7, .5), -6))


@effect(-11)
def cat_dances():
    return mix((0, sampled("marimba", "G4", .2), -4), (0, puff(5200., .05), -2), (.18, puff(5200., .04), -7))


@effect(-17, loop=True)
def festival_drum():
    """The great drum of the dance: a round of sixteen steps, and the first ones again for the seam."""
    step, layers = .6, []
    for i, (skin, rim) in enumerate(zip("x.xxx.ooX.xxooX.x.", "..x...xx..x.xx....")):
        if skin != ".":
            low = "G2" if skin == "o" else "C2"
            layers.append((i * step, mix((0, thump(low, .55, 2.2)), (0, thump("C3", .12, 1.6), -6), (0, wood("E3", .06, .5), -9)), 1 if skin == "X" else 0))
        if rim != ".":
            layers.append((i * step, wood("A4", .08, 1.), -8, .2))
    return mix(*layers, (0, np.zeros(int((16 * step + 1) * 48000))))[:int((16 * step + 1) * 48000)]


# ---------------------------------------------------------------- small rewards and hints

@effect(-14)
def shutter():
    """Of a camera: it opens, its light crackles, and it falls shut. Lightning that lets go of a piece is as short."""
    click = lambda pitch: mix((0, wood(pitch, .035, 1.)), (0, puff(5200., .018), -3), (.006, puff(2400., .03), -8))
    light = [(.012 * i, glass(float(chance.uniform(1900, 4200)), .07), -7 - i, chance.uniform(-.5, .5)) for i in range(6)]
    return mix((0, click("E6")), *light, (.085, click("A5"), 1), (.1, noise(.12, 3200., 900.) * curve(.12, 1, 0), -19))


@effect(-15)
def stamp():
    return mix((0, thump("C3", .14, 2.)), (0, wood("G3", .12, .8), -2), (.1, glass("G5", .4), -13), (.17, glass("C6", .5), -13))


@effect(-16)
def key_arrives():
    return mix((0, bell("E6", .4), -4), (.05, bell("A6", .5), -7), (.02, wood("C5", .1), -6))


@effect(-14)
def box_opens():
    return mix((0, wood("C4", .14, .8)), (.07, whoosh(.25, 500., 1800., 2600.), -9), *((.14 + .08 * i, sampled("celesta", n, .5), -5) for i, n in enumerate(("C5", "E5", "G5", "C6"))),
               (.4, sparkle(8, .5), -12))


@effect(-15)
def decided():
    return mix((0, wood("C5", .14)), *((.05 + .09 * i, sampled("marimba", n, .4), -2) for i, n in enumerate(("G5", "C6"))), (.16, glass("C6", .5), -13))


@effect(-14)
def rank_rises():
    line = enumerate(("G4", "C5", "E5", "G5", "C6"))
    return mix(*((.08 * i, sampled("marimba", n, .4), -2) for i, n in line), (.34, bell("C6", .9), -11), (.36, sparkle(9, .6), -11))


@effect(-14)
def race_ready():
    """A horn calls the racers to the line."""
    call = ((0, "G4", .16), (.17, "C5", .16), (.34, "E5", .16), (.51, "G5", .34), (.88, "E5", .16), (1.05, "G5", .7))
    return mix(*((at, sampled("horn", n, long), -2) for at, n, long in call), *((at, sampled("clarinet", n, long), -9, .3) for at, n, long in call))


@effect(-15)
def race_runs():
    """Off they go, on eight small hooves."""
    steps = [(.12 + .40 * bar + beat, mix((0, thump("C3", .08, 2)), (0, wood(note, .07, .6), -4)), -1.2 * bar, side)
             for bar in range(4) for beat, note, side in ((0, "C4", -.3), (.09, "E4", .3), (.20, "G3", -.1))]
    return mix((0, wood("C6", .12), 2), (0, whoosh(.7, 400., 1900., 700.), -6), *steps)


@effect(-13)
def contest_won():
    chords = ((0, ("C4", "E4", "G4"), .2), (.2, ("C4", "E4", "G4"), .12), (.34, ("C4", "G4", "C5"), .2), (.56, ("E4", "C5", "E5"), 1.0))
    return mix(*((at, sampled("horn", n, long), -5, -.3 + .3 * i) for at, notes, long in chords for i, n in enumerate(notes)),
               *((.56 + .06 * i, sampled("harp", n, 1.1), -4) for i, n in enumerate(("C5", "E5", "G5", "C6"))), (.62, bell("C6", 1.3), -9), (.6, sparkle(14, .9), -9))


@effect(-15)
def contest_lost():
    """With a smile: somebody sits down on the grass."""
    line = ((0, "G4", .28), (.30, "E4", .28), (.60, "D4", .28), (.92, "C4", .7))
    return mix(*((at, sampled("bassoon", n, long), -2) for at, n, long in line), *((at, sampled("pizzicato", n, .4), -6, .2) for at, n, _ in line), (1.0, thump("C2", .3), -8))


@effect(-18)
def shuffle():
    return several(np.linspace(0, .42, 9), lambda: wood(float(chance.uniform(500, 1000)), .07, .6), 0, .7)


@effect(-16)
def drums_roll():
    """Something is about to show itself."""
    return mix(*((.055 * i, thump("G2", .08, 1.5), -14 + i * .6, .2 * (-1) ** i) for i in range(18)), (1.02, glass("E6", .5), -12))


@effect(-15)
def boosters_ready():
    return mix((0, whoosh(.35, 500., 2200., 1500.), -7), (.12, sampled("marimba", "E5", .3), -2), (.22, sampled("marimba", "A5", .4), -2), (.25, sparkle(5, .4), -12))


@effect(-17)
def cloth_flies():
    return mix((0, whoosh(.45, 600., 1700., 700.)), (.05, puff(1500., .2), -8))


@effect(-15)
def all_swept():
    return mix((0, puff(2600., .2), -6), *((.08 + .07 * i, glass(n, .5), -4) for i, n in enumerate(("A5", "C6", "E6"))))


@effect(-18)
def page_turns():
    return mix((0, noise(.16, curve(.16, 2200., 4600., 3000.), 1500.) * curve(.16, 0, 1, 0)), (.1, wood("G5", .06, .4), -10))


@effect(-17)
def faster():
    return mix((0, wood("G5", .1)), (.06, wood("C6", .12)), (.02, whoosh(.18, 1200., 3000., 3600.), -10))


@effect(-17)
def points_count():
    return mix((0, sampled("kalimba", "E5", .25)), (.06, sampled("kalimba", "A5", .3), -2))


@effect(-13)
def heart_glows():
    notes = zip((0, .14, .28, .5), ("E5", "G5", "A5", "E6"))
    return mix(*((t, sampled("celesta", n, .8), -3) for t, n in notes), (0, sampled("cello", "C4", 1.2), -10), (.5, sparkle(10, .8), -11))


if __name__ == "__main__":
    make_effects()
