#!/usr/bin/python3
"""The pieces of the board: what moves, bursts, is made and fired. `board.py` makes all, `board.py combo` what begins so.

What comes many times in a second is short and soft, has no note of its own, and leaves the tune to the combo steps. What
a player has earned lasts longer and reaches lower and higher. Moments within a sound match what the board does then.
"""
import sys
from functools import partial

import numpy as np

sys.dont_write_bytecode = True
from kit import (SERIES, bell, bubble, chance, clock, curve, effect, glass, make_effects, mix, noise, sampled, shape,
                 sparkle, thump, tone, whoosh, wood)

# ---------------------------------------------------------------- what all of them share


def puff(seconds, start, end, fall=8.):
    """Air that is pushed away."""
    line = curve(seconds, start, end, end * .6)
    return shape(noise(seconds, line, line * .9) * np.exp(-clock(seconds) * fall), .002, seconds * .2)


def boom(size=1.):
    """Round and soft, as if a cushion burst; a larger one is deeper and longer."""
    crumbs = [(.05 + .04 * i, wood(float(chance.uniform(500, 1500)), .08), -15 - i, chance.uniform(-.8, .8))
              for i in range(int(7 * size))]
    return mix((0, bubble("C4", .05, 2.5), -6), (.03, thump("A1", .5 * size, 4)), (.03, thump("A2", .25 * size, 2), -3),
               (.03, puff(.5 * size, 900., 220.), 1), *crumbs)


def flying(seconds=.6, top=1.):
    """A rocket's hiss with its rising whistle."""
    hiss = noise(seconds, curve(seconds, 900., 3200. * top, 5200. * top), curve(seconds, 500., 1400., 1500.))
    whistle = shape(tone(curve(seconds - .1, 330., 900. * top, 1600. * top), (1, .3)), .02, seconds * .6)
    return mix((0, hiss * curve(seconds, .3, 1, .5, 0), -4), (0, whistle, -11))


def turning(sound, turns):
    """Carries a sound round the listener."""
    side = .5 + .42 * np.sin(np.linspace(0, 2 * np.pi * turns, len(sound)))
    return np.stack([sound * np.cos(side * np.pi / 2), sound * np.sin(side * np.pi / 2)], axis=1) * 1.4


def wings(seconds=.9):
    t = clock(seconds)
    beat = .35 + .65 * np.cos(np.pi * 9 * t) ** 2
    air = noise(seconds, 900 + 900 * beat, 500 + 200 * beat) * beat * curve(seconds, 1, 1, 1, .1)
    song = tone(300 + 120 * beat) * beat * curve(seconds, 0, 1, .8, 0)
    return mix((0, turning(shape(air, .004, .2), 2)), (0, turning(song, 2), -14))


def rising(seconds, low=262., high=1047.):
    """Makes one wait for what comes at its end."""
    voice = shape(tone(curve(seconds, low, (low * high) ** .5, high), (1, .35, .15)), .05, .03) * curve(seconds, .1, .4, 1)
    return mix((0, voice, -9), (0, whoosh(seconds * 1.2, 300., 2000., 6000.), -6))


def chord(instrument, notes, step=.02, seconds=1.4):
    return mix(*((step * i, sampled(instrument, n, seconds), -i, .5 * (-1) ** i) for i, n in enumerate(notes)))


# ---------------------------------------------------------------- moves

@effect(-18)
def swap():
    return mix((0, puff(.14, 2200., 900., 12.), -3), (.005, bubble("E4", .08, 1.5), -3), (.08, wood("A4", .09), -6))


@effect(-17)
def swap_refused():
    return mix((0, wood("E4", .13, .2)), (.095, wood("C4", .17, .2)), (0, thump("C3", .12, 1.4), -9))


@effect(-22)
def landing():
    return mix((0, wood("C4", .09, .7)), (0, thump("G2", .09, 1.6), -5))


@effect(-19)
def piece_bursts():
    return mix((0, bubble("A4", .06, 1.7)), (.004, puff(.07, 2400., 1200., 40.), -7), (.01, wood("A5", .05, .3), -12))


@effect(-15)
def moves_burst():
    """A piece that brings more moves."""
    return mix((0, bubble("A4", .07, 1.8)), (.03, sampled("celesta", "E5", .4), -3), (.1, sampled("celesta", "A5", .6), -3, .2),
               (.1, glass("A6", .6), -11), (.12, sparkle(5, .35), -11))


def combo(step):
    """Step 1 to 14 climbs C D E G A from E4 to C7; a lower note joins, then light, at last the whole chord."""
    note = SERIES[min(step, 14) - 1]
    layers = [(0, sampled("marimba", note, .4)), (0, glass(note, .5), -13), (0, bubble(note, .08, 1.5), -10)]
    if step > 3:
        layers.append((.012, sampled("kalimba", SERIES[max(0, min(step, 14) - 3)], .5), -7, -.3))
    if step > 7:
        layers.append((.05, sparkle(step - 5, .3), -13))
    if step >= 14:
        layers += [(.07 * i, bell(n, 1.5), -17, .3 * (i - 1)) for i, n in enumerate(("C6", "E6", "G6"))]
        layers += [(0, bell(note, 1.5), -4), (0, thump("C3", .3), -7)]
    if step > 14:
        layers += [(.05 * i, sampled("harp", n, .9), -5, -.4 + .2 * i) for i, n in enumerate(("C5", "E5", "G5", "C6", "E6"))]
    return mix(*layers)


for count in range(1, 16):
    effect(-15 + count / 10, f"combo_{count:02}")(partial(combo, count))


# ---------------------------------------------------------------- special pieces

@effect(-15)
def special_made():
    """Pieces flow together, and something larger opens its eyes."""
    notes = [(.045 * i, sampled("kalimba", n, .5), -2, .3 * (i - 1)) for i, n in enumerate(("G4", "C5", "G5"))]
    return mix((0, whoosh(.2, 500., 1800., 3200.), -9), *notes, (.15, glass("C6", .8), -6), (.15, thump("C3", .15, 1.5), -8),
               (.17, sparkle(6, .4), -10))


@effect(-13)
def rocket():
    return mix((0, thump("G3", .12, 2)), (.02, flying()), (.42, sparkle(6, .3), -10))


@effect(-11)
def bomb():
    return boom()


@effect(-14)
def boomerang():
    """Thrown with a snap, since others may follow at once."""
    return mix((0, wood("E4", .1, .8), -2), (0, puff(.14, 2800., 900., 14.), -1), (.02, wings()), (.88, wood("G4", .15), -3))


@effect(-17)
def boomerang_joins():
    """One more that flies off by itself."""
    return mix((0, bubble("C5", .08, 1.6), -2), (.02, turning(whoosh(.4, 700., 2200., 1500.), 1), -3), (.04, sampled("kalimba", "E5", .4), -8))


@effect(-13)
def horn():
    return mix((0, sampled("marimba", "G3", .3), -1), (0, thump("G2", .15, 2), -3), (0, sampled("horn", "G3", .16, 105), -3, -.2), (.15, sampled("horn", "C4", .6, 112), 0, -.1),
               (.15, sampled("horn", "G4", .6, 105), -5, .2), (.12, whoosh(.7, 400., 1500., 3000.), -16), (.4, sparkle(5, .4), -11))


@effect(-21)
def horn_links():
    """Its light reaches one more piece; many follow each other."""
    return mix((0, glass("E6", .22)), (0, bubble("A5", .07, 1.5), -5), (.01, whoosh(.12, 1500., 3800., 3000.), -13))


# ---------------------------------------------------------------- mixes of two

@effect(-11)
def two_rockets():
    return mix((0, thump("C3", .2, 2.5), 1), (0, flying(.7), 0, -.7), (.05, flying(.7, 1.15), 0, .7),
               (.03, chord("marimba", ("C4", "G4", "C5"), .015, .5), -5), (.4, sparkle(10, .5), -8))


@effect(-10)
def bomb_and_rocket():
    """Three rows at once, and half a second later three columns."""
    return mix((0, boom(), 0, -.1), (.02, flying(.6, .8), -2, -.6), (.02, flying(.6, .8), -2, .6), (.5, boom(1.2), 1, .1),
               (.52, flying(.7, 1.2), -1), (.53, chord("vibes", ("C4", "G4", "E5")), -8), (.8, sparkle(10, .6), -9))


@effect(-12)
def rocket_and_boomerang():
    """They circle, fly, and arrive after 1.1 s."""
    return mix((0, thump("G3", .12, 2), -3), (0, wings(1.1)), (.62, rising(.55, 392., 1047.), -5), (1.16, thump("C3", .2, 2)),
               (1.16, flying(.6), 1), (1.48, sparkle(7, .4), -9))


@effect(-11)
def bomb_and_boomerang():
    return mix((0, thump("G3", .12, 2), -3), (0, wings(1.1)), (.62, rising(.55, 262., 784.), -5), (1.15, boom(1.2), 1))


@effect(-9)
def two_bombs():
    """Swells for 1.63 s, holds its breath, and bursts: round as a cushion, since it also brings a piece to a new place."""
    beats = [(t, thump("C3", .18, 1.5), -4 + 2 * i, .3 * (-1) ** i) for i, t in enumerate((0, .4, .75, 1.02, 1.22))]
    return mix(*beats, (.1, rising(1.42, 131., 1047.), 5), (1.4, wood("C4", .12), -3), (1.6, bubble("C4", .07, 2.5)),
               (1.62, thump("A1", .8, 3.5), 4), (1.62, thump("A2", .4, 2), 1), (1.63, thump("E1", .9, 3), 2), (1.62, puff(.7, 700., 180., 6.), -1),
               (1.66, chord("vibes", ("C4", "G4", "C5", "E5"), .03, 1.8), -6), (1.75, sparkle(16, .9), -7))


@effect(-10)
def two_horns():
    """A call of two horns; after 1.8 s everything answers."""
    call = ((0, "G3", .2), (.22, "C4", .2), (.44, "E4", .2), (.66, "G4", 1.05))
    horns = [layer for t, n, s in call for layer in ((t, sampled("horn", n, s, 112), -2, -.3),
                                                     (t + .012, sampled("clarinet", n, s, 90), -9, .3))]
    run = [(1.35 + .055 * i, sampled("harp", n, .8), -6, -.6 + .15 * i) for i, n in enumerate("C4 E4 G4 A4 C5 D5 E5 G5".split())]
    answer = [(1.8, chord("horn", ("C3", "G3", "C4", "E4"), .01, 1.1), -1), (1.8, thump("C2", .8, 3), 2), (1.8, thump("C3", .4, 2), -2),
              (1.8, puff(.8, 2500., 700., 4.), -8)]
    return mix(*horns, (.85, whoosh(1.1, 300., 1500., 6000.), -8), *run, *answer,
               *((1.81 + .03 * i, bell(n, 1.8), -9, .4 * (i - 1)) for i, n in enumerate(("C5", "G5", "E6"))), (1.85, sparkle(22, 1.3), -6))


# ---------------------------------------------------------------- helpers of the player

@effect(-13)
def booster_point():
    """A small pickaxe: swung, and a ring of metal."""
    return mix((0, whoosh(.25, 500., 2400., 1200.), -5), (.22, glass("E6", .7), -2, .1), (.22, glass("A6", .5), -7, -.2),
               (.22, wood("C5", .12, .9), -1), (.22, thump("C3", .15, 2), -3), (.3, sparkle(4, .3), -12))


@effect(-12)
def booster_cross():
    """A toy hammer: it squeaks when it hits."""
    squeak = shape(tone(curve(.13, 900., 1500., 1000.), (1, .4, .2)), .01, .05)
    return mix((0, whoosh(.3, 300., 1300., 500.), -3), (.27, thump("A2", .3, 3), 1), (.27, wood("G4", .2, .7)), (.29, squeak, -9),
               (.27, puff(.3, 1500., 500., 14.), -6), (.4, sparkle(6, .35), -12))


@effect(-13)
def booster_swap():
    """Two pieces dance round each other."""
    steps = [(.07 * i, sampled("pizzicato", n, .3), -2, .7 * (-1) ** i) for i, n in enumerate("G4 C5 A4 D5 C5 E5".split())]
    return mix(*steps, (0, turning(whoosh(.55, 600., 2200., 1500.), 2), -5), (.45, sampled("celesta", "G5", .7), -4), (.48, sparkle(5, .3), -11))


@effect(-16)
def moves_fly():
    return mix((0, whoosh(.45, 500., 2600., 4200.), -5), (.04, sampled("kalimba", "G4", .4), -4), (.12, sampled("kalimba", "C5", .5), -4, .2),
               (.2, sparkle(5, .35), -9))


@effect(-11)
def rush_begins():
    """Five seconds of whirl lie ahead."""
    run = [(.05 * i, sampled("marimba", n, .3), -3, -.5 + .13 * i) for i, n in enumerate("C4 E4 G4 C5 E5 G5 C6 E6".split())]
    return mix(*run, (0, rising(.42), -3), (.4, boom(.8), -2), (.4, chord("clarinet", ("C4", "E4", "G4"), .004, .35), -5),
               (.42, bell("C6", 1.5), -9), (.45, sparkle(12, .8), -8))


@effect(-17)
def rush_clock():
    """Together with rush_begins: a clock is wound up under its run, and ticks once the whirl has opened."""
    teeth = [(.045 * i, wood(520. + 45 * i, .04, .9), .6 * i, .25 * (-1) ** i) for i in range(9)]
    ticks = [(.7 + .214 * i, wood("G5" if i % 2 else "C6", .06, .8), 2 - 2 * (i % 2) - i, .3 * (-1) ** i) for i in range(5)]
    return mix(*teeth, (.42, glass("G6", .5), -4), *ticks)


@effect(-14)
def rush_ends():
    """The same run as at its beginning, downwards, and the clock is put away."""
    run = [(.05 * i, sampled("marimba", n, .3), -3 - .4 * i, .5 - .13 * i) for i, n in enumerate("E6 C6 G5 E5 C5 G4 E4 C4".split())]
    return mix(*run, (0, whoosh(.42, 2200., 1200., 400.), -12), (.42, thump("C3", .2, 1.6), -4), (.42, chord("clarinet", ("C4", "G4"), .004, .4), -9),
               (.5, wood("C5", .1, .6), -6))


if __name__ == "__main__":
    make_effects()
