#!/usr/bin/python3
"""The voices of the monsters beside the board: one for a strike, one for a hit. `monsters.py` makes all, `monsters.py toad`
those of one.
"""
import sys
from functools import partial

import numpy as np

sys.dont_write_bytecode = True
from kit import clock, curve, effect, glass, make_effects, mix, noise, shape, sparkle, struck, thump, voice, whoosh


def cries(seconds, pitches, opening, rough=0., depth=.6, breath=0., centre=900., **how):
    """Rough: how often a second it rattles; breath: dB of the air that comes along."""
    sound = voice(curve(seconds, *pitches), curve(seconds, *opening), **how) * curve(seconds, .1, 1, .9, .6, 0)
    if rough:
        rattle = .5 + .5 * np.sin(2 * np.pi * rough * clock(seconds)[:len(sound)])
        sound = sound * (1 - depth + depth * rattle ** 2)
    layers = [(0, shape(sound, .015, .08))]
    if breath:
        layers.append((.02, shape(noise(seconds, curve(seconds, centre, centre * 1.8, centre * .7), centre) * curve(seconds, 0, 1, .7, 0), .02, .1), breath))
    return layers


def voices(cry, *more):
    return mix(*cries(*cry[:3], **cry[3]), *more)


VOICES = {
    "lizard_strikes": (-13, (.75, (130., 185., 160., 95.), (.1, .8, 1, .6), dict(rough=31, breath=-7, centre=700.)), (.3, whoosh(.5, 500., 1600., 500.), -7)),
    "lizard_hurts": (-15, (.32, (240., 330., 180.), (.3, .7, .2), dict(rough=24, depth=.3))),
    "toad_strikes": (-13, (.62, (120., 150., 105., 170.), (0, 1, .4, 1), dict(rough=22, depth=.95, nasal=.6)), (.45, thump("A2", .2), -6)),
    "toad_hurts": (-15, (.30, (210., 280., 150.), (0, .8, .1), dict(rough=26, depth=.8, nasal=.6))),
    "hedgehog_strikes": (-14, (.40, (430., 620., 700., 540.), (.2, .5, .6, .3), dict(rough=17, depth=.5, breath=-9, centre=1800.)), (.28, whoosh(.3, 1600., 4200., 2200.), -5)),
    "hedgehog_hurts": (-15, (.22, (640., 880., 520.), (.3, .6, .2), dict(nasal=.5))),
    "moth_strikes": (-15, (.55, (880., 1150., 1300., 980.), (0, .4, .6, .2), dict(rough=34, depth=.85, air=.15)), (.2, glass("E6", .8), -9), (.25, sparkle(8, .5), -9)),
    "moth_hurts": (-16, (.25, (1250., 1000., 760.), (.2, .5, 0), dict(rough=40, depth=.7))),
    "bird_strikes": (-14, (.60, (560., 1050., 980., 620.), (.3, .6, .8, .4), dict(rough=44, depth=.5, breath=-10, centre=2200.)), (.42, struck(210., .4, ((1, 1, 1), (2.7, .6, .5), (5.1, .4, .3))), -6)),
    "bird_hurts": (-15, (.22, (900., 1180., 700.), (.3, .7, .3), dict(rough=38, depth=.4))),
    "dragon_strikes": (-12, (1.05, (78., 125., 112., 64.), (.1, .9, 1, .7), dict(rough=23, depth=.6, breath=-5, centre=450.)), (.45, whoosh(.6, 300., 1100., 300.), -5)),
    "dragon_hurts": (-14, (.45, (140., 190., 95.), (.2, .8, .2), dict(rough=20, depth=.5, breath=-12, centre=500.))),
}
for key, (loudness, *parts) in VOICES.items():
    effect(loudness, key)(partial(voices, *parts))


@effect(-16)
def monster_falls():
    return mix((0, thump("G1", .3, 3)), (0, shape(noise(.3, curve(.3, 500., 200.), 300.) * np.exp(-clock(.3) * 14), .002), -6), (.2, thump("C2", .18), -8))


if __name__ == "__main__":
    make_effects()
