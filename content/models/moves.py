"""How the cats move. t runs from 0 to 1; what loops ends where it began, and the far parts follow the near ones late."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *  # noqa: E402,F403

BONES = {
    'root': (None, (0, 0, 0)), 'hips': ('root', (0, .20, .25)), 'chest': ('hips', (0, -.06, .27)),
    'head': ('chest', (0, -.14, .40)), 'eyes': ('head', (0, -.20, .64)), 'smile': ('head', (0, -.20, .64)),
    'mouth': ('head', (0, -.20, .50)), 'ear_L': ('head', (.22, -.16, .88)), 'ear_R': ('head', (-.22, -.16, .88)),
    'tail_1': ('hips', (0, .34, .30)), 'tail_2': ('tail_1', (0, .45, .36)), 'tail_3': ('tail_2', (0, .52, .47)),
    'tail_4': ('tail_3', (0, .53, .60)),
    'elbow_L': ('root', (.105, -.10, .15)), 'elbow_R': ('root', (-.105, -.10, .15)),
    'paw_L': ('root', (.105, -.11, .05)), 'paw_R': ('root', (-.105, -.11, .05)),
    'knee_L': ('root', (.12, .24, .15)), 'knee_R': ('root', (-.12, .24, .15)),
    'foot_L': ('root', (.12, .22, .05)), 'foot_R': ('root', (-.12, .22, .05)),
    'brow_L': ('head', (.165, -.40, .745)), 'brow_R': ('head', (-.165, -.40, .745)), 'drop': ('head', (.30, -.40, .80)),
    'boomerang': ('paw_R', (-.105, -.15, .05)), 'hammer': ('paw_R', (-.105, -.15, .05)),
}
GROWING = ('root', 'drop', 'boomerang', 'hammer')       # what is not needed has no size
JUMPING = ('eyes', 'smile', 'mouth', 'brow_L', 'brow_R')

LOOK_UP = 11                                  # degrees: the player looks down from above, the cats look back


def wave_(t, lag=0.0, times=1):
    return math.sin(2 * math.pi * (t * times - lag))


def pulse(t, at, wide):
    """A soft bump around a moment."""
    d = abs((t - at + .5) % 1 - .5) / wide
    return (1 + math.cos(math.pi * d)) / 2 if d < 1 else 0


def posture(hips=((0, 0, 0), (0, 0, 0)), chest=(0, 0, 0), gaze=(0, 0, 0), neck=(0, 0, 0), tail=((0, 0),) * 4,
            ears=(0, 0), paws=None, eyes='open', mouth=False, lift=0.0, brows=None, ground=None, shown=()):
    """Paws are places on the ground, gaze and tail (around, up) are in the cat's world: whatever the body does,
    they hold still."""
    turned = lambda a: Euler([math.radians(x) for x in a]).to_matrix()
    rest = {b: Vector(p) for b, (_, p) in BONES.items()}
    up = Vector((0, 0, lift))
    hips_m, chest_m = turned(hips[1]), turned(hips[1]) @ turned(chest)
    at_hips = rest['hips'] + Vector(hips[0]) + up
    at_chest = at_hips + hips_m @ (rest['chest'] - rest['hips'])
    degrees = lambda m: tuple(math.degrees(a) for a in m.to_euler())
    pose = {'hips': (tuple(Vector(hips[0]) + up), hips[1]), 'chest': ((0, 0, 0), chest),
            'head': (tuple(chest_m.inverted() @ Vector(neck)),
                     degrees(chest_m.inverted() @ turned((gaze[0] - LOOK_UP, *gaze[1:])))),
            'ear_L': ((0, 0, 0), (ears[0] * .5, ears[0], 0)), 'ear_R': ((0, 0, 0), (ears[1] * .5, -ears[1], 0))}
    before = hips_m
    for i, (around, rise) in enumerate(tail):
        now = turned((rise, 0, around))
        pose[f'tail_{i + 1}'] = ((0, 0, 0), degrees(before.inverted() @ now))
        before = now
    for end, joint, m, at, trunk in (('paw', 'elbow', chest_m, at_chest, 'chest'),
                                     ('foot', 'knee', hips_m, at_hips, 'hips')):
        for side in 'LR':
            move, turn = (paws or {}).get(f'{end}_{side}', ((0, 0, 0), (0, 0, 0)))
            root = Vector((rest[f'{joint}_{side}'].x, rest[f'{joint}_{side}'].y, .24))
            now, tip = at + m @ (root - rest[trunk]), rest[f'{end}_{side}'] + Vector(move) + up
            swing = (rest[f'{end}_{side}'] - root).rotation_difference(tip - now).to_matrix()
            pose[f'{end}_{side}'] = (tuple(Vector(move) + up), turn)
            pose[f'{joint}_{side}'] = (tuple((now + tip) / 2 - (root + rest[f'{end}_{side}']) / 2), degrees(swing))
    if eyes in ('happy', 'asleep'):                                   # open eyes go into the head, arcs come out
        pose['eyes'] = ((0, .10, 0), (0, 0, 0))
    pose['smile'] = {'open': ((0, 0, 0), (0, 0, 0)), 'happy': ((0, -.075, 0), (0, 0, 0)),
                     'calm': ((0, 0, -.03), (0, 180, 0)), 'asleep': ((0, -.085, -.03), (0, 180, 0))}[eyes]
    if mouth:
        pose['mouth'] = ((0, -.088, 0), (0, 0, 0))
    if brows is not None:                                             # degrees: sad above 0, stern below
        pose['brow_L'], pose['brow_R'] = ((0, -.07, 0), (0, brows, 0)), ((0, -.07, 0), (0, -brows, 0))
    pose['root'] = ground or ((0, 0, 0), (0, 0, 0))
    sizes = dict(shown)
    for thing in GROWING[1:]:
        size = max(sizes.get(thing, 0), .001)
        pose[thing] = ((0, 0, -.12 * sizes.get('fall', 0) if thing == 'drop' else 0), (0, 0, 0), (size,) * 3)
    return pose


def sway(t, much, curl=0.0):
    """The tail: a slow wave that reaches its tip last."""
    return [(much * (.5 + .6 * i) * wave_(t, .11 * i), curl * i) for i in range(4)]


def blinks(t, *moments):
    return 'asleep' if any(abs(t - m) < .018 for m in moments) else 'calm'


def stand(t):
    look = 26 * (smooth(.10, .19, t) - smooth(.42, .53, t)) - 20 * (smooth(.62, .70, t) - smooth(.88, .98, t))
    breath = wave_(t, 0, 2)
    return posture(((.012 * wave_(t), 0, .004 * breath), (0, 1.5 * wave_(t), 0)), (-1.2 * breath, 0, look * .15),
                   (2 * breath + 2 - abs(look) * .2, look * .3, look), (0, 0, .004 * wave_(t, .1, 2)), sway(t, 13, 4),
                   (18 * pulse(t, .60, .025) + 14 * pulse(t, .66, .025), 5 * pulse(t, .2, .08)),
                   eyes=blinks(t, .12, .57, .87))


def walk(t):
    paws = {}
    for name, start in (('foot_L', 0), ('paw_L', .25), ('foot_R', .5), ('paw_R', .75)):
        p = (t + start) % 1
        if p < .6:
            y, z, tip = -.12 + .24 * p / .6, 0, 0
        else:
            q = (p - .6) / .4
            y, z, tip = .12 - .24 * smooth(0, 1, q), .075 * math.sin(math.pi * q) ** .8, 24 * math.sin(2 * math.pi * q)
        paws[name] = ((0, y, z), (tip, 0, 0))
    s, bob = wave_(t, .05), wave_(t, .1, 2)
    return posture(((.014 * s, 0, .009 * bob), (1.5 * bob, 4 * s, 5 * s)), (-1.5 * wave_(t, .2, 2), -3 * s, -9 * s),
                   (2.5 * wave_(t, .25, 2), 2.5 * wave_(t, .15), 2 * s), (-.006 * s, 0, -.004 * bob),
                   sway(t, 12, -3), (3 * bob, 3 * bob), paws, 'open')


SEAT = ((0, -.05, -.075), (-40, 0, 0))
FEET = {'foot_L': ((.045, -.13, 0), (0, 0, 14)), 'foot_R': ((-.045, -.13, 0), (0, 0, -14)),
        'paw_L': ((-.025, .015, 0), (0, 0, 0)), 'paw_R': ((.025, .015, 0), (0, 0, 0))}


def seat_tail(t, much=8):
    """Laid around the left side, the end up."""
    return [(-76 + much * .2 * wave_(t), -24), (-92 + much * .5 * wave_(t, .1), -50),
            (-96 + much * wave_(t, .2), -44), (-90 + 2 * much * wave_(t, .3), -44 + much * wave_(t, .3, 2))]


def sit(t):
    breath = wave_(t, 0, 2)
    tilt = 9 * (smooth(.25, .36, t) - smooth(.62, .76, t))
    return posture(((SEAT[0][0], SEAT[0][1], SEAT[0][2] + .002 * breath), SEAT[1]), (-8 - 1.2 * breath, 0, 0),
                   (3 + 1.5 * breath, tilt, tilt * .6), (0, -.03, -.085 + .004 * wave_(t, .1, 2)), seat_tail(t),
                   (16 * pulse(t, .45, .03), 10 * pulse(t, .83, .03)), FEET,
                   'asleep' if .12 < t < .165 or .80 < t < .83 else 'calm')


def wave(t):
    up = smooth(0, .18, t) - smooth(.80, 1, t)
    shake = up * wave_(t, 0, 4)
    paws = dict(FEET)
    paws['paw_R'] = ((.025 - .27 * up - .055 * shake, .015 - .12 * up, .50 * up), (-75 * up, 26 * shake, 0))
    return posture((SEAT[0], (SEAT[1][0], 3 * up, 0)), (-8 - 4 * up, 3 * up, 0), (2, 10 * up + 1.5 * shake, 4 * up),
                   (.012 * up, -.03, -.085), seat_tail(t, 14), (5 * up, 5 * up + 4 * shake), paws,
                   'happy' if .2 < t < .8 else 'open', .2 < t < .8)


def cheer(t):
    p = (t * 2) % 1                                             # two hops, leaning left and right
    hop, crouch = max(0, math.sin(math.pi * (p - .25) / .55)) if .25 < p < .8 else 0, pulse(p, .08, .24)
    side, late = wave_(t, .05), pulse(p, .62, .4)
    arms = .06 * late - .10 * crouch
    paws = {'foot_L': ((.01, -.06, 0), (30 * hop, 0, 8)), 'foot_R': ((-.01, -.06, 0), (30 * hop, 0, -8)),
            'paw_L': ((.27, -.06, .62 + arms + .03 * side), (-80, 0, -20)),
            'paw_R': ((-.27, -.06, .62 + arms - .03 * side), (-80, 0, 20))}
    return posture(((0, -.06, .02 - .07 * crouch), (-58 + 8 * crouch, 0, 0)), (-14, 0, 5 * side),
                   (-4 + 9 * crouch, 8 * side, 4 * side), (0, -.02, -.10 - .02 * crouch + .02 * late),
                   [(14 * side, -20 - 10 * late), (24 * side, -24), (38 * side, -10 + 14 * late), (50 * side, 16 * late)],
                   (10 * late, 10 * late), paws, 'happy', True, .20 * hop)


def sleep(t):
    breath = wave_(t)
    paws = {'foot_L': ((.03, -.12, -.01), (0, 0, 30)), 'foot_R': ((-.02, -.10, -.01), (0, 0, -10)),
            'paw_L': ((.03, -.13, 0), (0, 0, -25)), 'paw_R': ((-.03, -.10, 0), (0, 0, 25))}
    return posture(((-.05, -.07, -.088 + .006 * breath), (4, 0, 38)), (-3 - 1.5 * breath, 0, -26), (-6, 12, -14),
                   (.05, -.0, -.235 + .007 * wave_(t, .12)),
                   [(92, -32), (138, -58), (176, -86), (208 + 5 * wave_(t, .3), -116)],
                   (-6 + 16 * pulse(t, .7, .04), -6), paws, 'asleep')


MOVES = dict(stand=(stand, 5.0), walk=(walk, .9), sit=(sit, 5.0), wave=(wave, 2.4), cheer=(cheer, 1.5), sleep=(sleep, 4.0))
