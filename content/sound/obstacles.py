#!/usr/bin/python3
"""What lies in the way on the board: how it breaks, moves and is collected. `obstacles.py` makes all, `obstacles.py ice`
what begins so. Each material has one function; its sizes and neighbours are other numbers.
"""
import sys
from functools import partial

import numpy as np

sys.dont_write_bytecode = True
from kit import (bell, bubble, chance, clock, curve, effect, glass, make_effects, mix, noise, sampled, shape, sparkle,
                 struck, thump, tone, voice, whoosh, wood)

PLANK = ((1, 1, 1), (1.47, .7, .7), (2.09, .5, .5), (3.4, .3, .3))
RING = ((1, 1, 1), (1.62, .7, .8), (2.41, .6, .6), (3.87, .4, .4), (5.2, .2, .3))
STONE = ((1, 1, 1), (1.83, .8, .5), (2.71, .6, .4), (4.1, .5, .25))
SHARD = ((1, 1, 1), (2.32, .6, .6), (4.25, .4, .4))


def breaks(body, pitches, seconds, dust, low="C3", step=.04):
    """One crack after the other, ever higher and softer; dust is (centre, dB)."""
    cracks = [(step * i * (1 + .2 * i), struck(f, seconds, body), -2.5 * i, .5 * (-1) ** i * (i > 0)) for i, f in enumerate(pitches)]
    cloud = noise(.25, curve(.25, dust[0], dust[0] * .45), dust[0] * .4) * np.exp(-clock(.25) * 16)
    return mix(*cracks, (0, shape(cloud, .001), dust[1]), (0, thump(low, .14), -3))


def rustles(times, centre, fall=26.):
    """Leaves, grass, straw."""
    def brush():
        return shape(noise(.14, curve(.14, centre, centre * 1.4), centre * .5) * np.exp(-clock(.14) * fall), .006, .04)
    return mix(*((.05 * i, brush(), -2 * i, .5 * (-1) ** i) for i in range(times)), (0, wood("G3", .06, .2), -14))


def splashes(drops, pitch, wet=-6):
    water = noise(.3, curve(.3, 1800., 900., 500.), curve(.3, 1200., 500., 300.)) * np.exp(-clock(.3) * 11)
    return mix((0, shape(water, .004, .1), wet),
               *((.02 + .035 * i, bubble(pitch * float(chance.uniform(.7, 1.6)), .07, 1.6), -2 - i, chance.uniform(-.6, .6)) for i in range(drops)))


def squelches(pitch, seconds=.22):
    """Mud, slime, jam."""
    wet = noise(seconds, curve(seconds, pitch * 4, pitch * 2, pitch * 5), pitch * 1.5) * curve(seconds, .2, 1, .3, 0)
    return mix((0, shape(wet, .006, .05), -4), (.03, bubble(pitch, .14, .6)), (.13, bubble(pitch * 1.5, .07, 1.7), -5))


def hops(notes, step=.1):
    return mix(*((step * i, mix((0, bubble(n, .12, 1.6)), (0, wood(n, .1, .3), -8)), -i, .3 * (-1) ** i) for i, n in enumerate(notes)))


def rings(notes, step=.07, light=5):
    return mix(*((step * i, sampled("kalimba", n, .5), -1, .25 * (i - 1)) for i, n in enumerate(notes)),
               (step * len(notes), glass(notes[-1], .6), -9), (step * len(notes), sparkle(light, .35), -10))


def burns(seconds, centre, roar=0):
    t = clock(seconds)
    flicker = .6 + .4 * np.sin(2 * np.pi * (11 + 5 * np.sin(9 * t)) * t)
    fire = noise(seconds, curve(seconds, centre, centre * 2.2, centre * 1.2), centre) * flicker * curve(seconds, .1, 1, .5, 0)
    return mix((0, shape(fire, .01, .1)), (0, thump("C2", .3, 2), -9 + roar))


def hits(low, high, weight=0):
    """A paw, soft with a little bite."""
    return mix((0, thump(low, .2, 3), weight), (0, wood(high, .09, .6), -5), (0, whoosh(.12, 900., 2600., 900.), -7))


def wheels(seconds, pace, pitch):
    """A wind-up toy."""
    count = int(seconds * pace)
    return mix(*((i / pace, wood(pitch * (1 + .12 * (i % 2)), .05, .8), -2 * (i % 2), .2 * (-1) ** i) for i in range(count)),
               (0, noise(seconds, 300., 150.) * curve(seconds, 0, 1, 1, 0), -12))


# level, maker, its numbers
OBSTACLES = {
    "crate_breaks": (-14, breaks, PLANK, (310., 520., 410., 680., 850.), .14, (2600., -1)),
    "chain_breaks": (-15, breaks, RING, (1180., 1460., 1320., 1750., 1560.), .3, (4200., -9), "E3", .05),
    "stone_chips": (-17, breaks, STONE, (720., 980.), .1, (3000., -4), "E3", .03),
    "stone_breaks": (-14, breaks, STONE, (520., 760., 640., 990., 1250.), .12, (2300., -1), "A2"),
    "rock_breaks": (-12, breaks, STONE, (260., 390., 330., 520., 690., 860.), .2, (1500., 1), "E2", .05),
    "rock_falls": (-12, breaks, STONE, (150., 210.), .25, (700., 0), "A1"),
    "ice_breaks": (-15, breaks, SHARD, (1568., 2093., 1760., 2637., 3136.), .3, (5200., -8), "G3"),
    "block_cracks": (-17, breaks, PLANK, (420., 560.), .1, (2000., -5), "E3"),
    "block_breaks": (-14, breaks, PLANK, (230., 350., 300., 470., 640.), .16, (1900., 0), "A2"),
    "grass_parts": (-19, rustles, 3, 3200.),
    "bush_shakes": (-17, rustles, 4, 2700., 22.),
    "leaves_fly": (-18, rustles, 5, 2300., 20.),
    "soil_opens": (-18, rustles, 3, 900., 18.),
    "bubble_bursts": (-17, splashes, 4, 700., -9),
    "water_falls": (-15, splashes, 8, 480., -2),
    "mud_splashes": (-17, squelches, 190.),
    "slime_bursts": (-15, squelches, 260., .3),
    "berry_falls": (-16, squelches, 420., .14),
    "cat_hops": (-17, hops, ("G4", "C5")),
    "soil_gives": (-16, hops, ("C5", "G5"), .06),
    "berry_plucked": (-16, hops, ("E5", "A5"), .05),
    "pot_fills_1": (-16, rings, ("C5",), .05, 1),
    "pot_fills_2": (-16, rings, ("C5", "E5"), .06, 2),
    "pot_fills_3": (-15, rings, ("C5", "E5", "G5"), .06, 5),
    "shell_found": (-15, rings, ("A4", "E5", "A5")),
    "note_plays": (-15, rings, ("G4", "D5", "G5", "A5"), .05),
    "flag_rises": (-15, rings, ("C5", "D5", "G5"), .08),
    "piece_found": (-17, rings, ("G5", "C6"), .05, 2),
    "goal_reached": (-14, rings, ("C5", "G5", "C6", "E6"), .055, 7),
    "health_returns": (-14, rings, ("G4", "C5", "E5", "G5", "C6"), .06, 9),
    "clouds_move": (-17, whoosh, 1.1, 300., 900., 500.),
    "clouds_fade": (-16, rings, ("E5", "G5", "D6"), .1, 9),
    "blue_fire": (-14, burns, .7, 1100.),
    "grill_sizzles": (-16, burns, .6, 2600., -9),
    "power_wakes": (-12, burns, .8, 700., 6),
    "cannon_fires": (-11, hits, "C2", "C4", 4),
    "cannon_loads": (-16, hits, "E3", "G4", -6),
    "paw_hits_1": (-13, hits, "G2", "A4"),
    "paw_hits_2": (-13, hits, "A2", "C5"),
    "paw_hits_3": (-12, hits, "E2", "G4", 2),
    "knock": (-14, hits, "C3", "E4"),
    "lever_on": (-15, hits, "G3", "C5", -6),
    "lever_off": (-17, hits, "E3", "G4", -9),
    "toy_drives": (-18, wheels, .5, 16, 620.),
    "toy_is_wound": (-18, wheels, .28, 24, 880.),
    "nibble": (-18, wheels, .3, 13, 1150.),
}
for key, (loudness, make, *numbers) in OBSTACLES.items():
    effect(loudness, key)(partial(make, *numbers))


# ---------------------------------------------------------------- more than a material

def squeals(low, high, seconds):
    """A small pig that runs on, not one that is hurt."""
    call = voice(curve(seconds, low, high, high * 1.06, low * .9), curve(seconds, .3, .5, .5, .9), nasal=.5, air=.08)
    snort = noise(.07, 500., 250.) * (.4 + .6 * np.sin(np.pi * 38 * clock(.07)) ** 2)
    return mix((0, shape(snort, .005, .02), -5), (.06, shape(call * curve(seconds, 0, 1, .8, 0), .01, .04)), (.04, bubble("C5", .08, 1.5), -9))


for index, pitches in enumerate(((700., 980., .17), (640., 860., .22), (780., 1120., .14)), 1):
    effect(-16, f"pig_squeals_{index}")(partial(squeals, *pitches))


@effect(-14)
def kitten_home():
    """One that was lost has come down: it trills, and a light goes on. The next burst may cut it off after half a second."""
    roll = 1 - .55 * np.sin(np.pi * 27 * clock(.3)) ** 2 * curve(.3, 1, 1, 0)
    trill = shape(voice(curve(.3, 520., 600., 860., 1020.), curve(.3, .1, .3, .5, .5)) * curve(.3, 0, .8, 1, 0) * roll, .015, .05)
    return mix((0, trill, -1), (.02, rings(("G4", "C5", "G5", "C6"), .08, 4), -2))


@effect(-12)
def big_kitten_home():
    call = voice(curve(.42, 430., 540., 700., 600.), curve(.42, 0, .45, .6, .9)) * curve(.42, 0, 1, .9, 0)
    return mix((0, thump("C3", .25), -4), (0, shape(call, .02, .08), -1), (.04, rings(("G4", "C5", "E5", "G5", "C6"), .07, 10), -2))


@effect(-16)
def snow_breaks():
    """What is soft and wet gives way: snow, mud and swamp."""
    return mix((0, thump("G2", .12, 1.7), -1), (0, rustles(3, 1200., 20.)), (.02, bubble(210., .12, .6), -4), (.1, bubble(330., .06, 1.6), -9, .3))


@effect(-17)
def flame_goes_out():
    """A breath through something dry: a flame goes out, a bush lets its berries go."""
    breath = noise(.22, curve(.22, 1300., 500.), curve(.22, 900., 300.)) * np.exp(-clock(.22) * 15)
    return mix((0, shape(breath, .002, .06)), (.01, rustles(3, 2500., 30.), -5), (.06, bubble("G4", .06, 1.5), -9))


@effect(-13)
def arrow_flies():
    return mix((0, struck(220., .25, PLANK)), (.01, whoosh(.35, 900., 3600., 5200.), -3), (.3, wood("C5", .12, .9), -3))


@effect(-14)
def sting():
    """Harmless lightning: a quick rattle of light."""
    return mix(*((.028 * i, glass(float(chance.uniform(1500, 3800)), .12), -1.5 * i, chance.uniform(-.6, .6)) for i in range(8)),
               (0, shape(noise(.2, 4200., 2000.) * np.exp(-clock(.2) * 18), .001, .05), -5))


@effect(-10)
def last_hit():
    return mix((0, hits("E2", "G4", 4)), (.02, whoosh(.9, 2600., 900., 300.), -5), (.05, bell("C5", 1.8), -5), (.05, bell("G5", 1.6), -9, .3),
               (.1, sparkle(14, 1.), -9))


@effect(-13)
def count_reached():
    return mix((0, bell("G5", 1.1), -2), (.09, bell("C6", 1.3)), (.1, sparkle(7, .4), -9))


if __name__ == "__main__":
    make_effects()
