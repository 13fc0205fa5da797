"""The pigs of the park: `blender -b -P snoutle.py` writes them, with what they do and what the young ones wear."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
from kit import *  # noqa: E402,F403
from moves import wave_  # noqa: E402

BONES = {'root': (None, (0, 0, 0)), 'body': ('root', (0, .06, .30)), 'head': ('body', (0, -.20, .42)), 'eyes': ('head', (0, -.40, .52)),
         'lids': ('head', (0, -.40, .52)), 'ear_L': ('head', (.15, -.20, .66)), 'ear_R': ('head', (-.15, -.20, .66)), 'tail': ('body', (0, .36, .36)),
         'leg_FL': ('root', (.13, -.12, .16)), 'leg_FR': ('root', (-.13, -.12, .16)), 'leg_BL': ('root', (.14, .20, .16)), 'leg_BR': ('root', (-.14, .20, .16))}
GROWING = ('root', 'eyes', 'lids')
JUMPING = ('eyes', 'lids')
SKIN, SOFT, DEEP = '#ffb9b4', '#ffd9d2', '#ee8f92'


def both(shape):
    return shape + shape.mirrored()


def pig():
    body = ball((.27, .32, .25), (0, .08, .33), SKIN, 16, 10, 2.15)
    body.paint(lambda x, y, z: mix(SOFT, SKIN, smooth(.12, .3, z))).bone('body')
    head = ball((.27, .23, .235), (0, -.22, .50), SKIN, 18, 11, 2.2).bone('head')
    snout = ball((.115, .08, .09), (0, -.43, .46), DEEP, 12, 7, 2.6).fade(mix(DEEP, 'red', .15), mix(DEEP, SOFT, .35))
    snout += both(ball((.022, .012, .030), (.040, -.507, .47), mix(DEEP, 'trunk', .65), 7, 5))
    snout.bone('head')
    ear = ball((.085, .035, .12), (0, 0, .07), SKIN, 9, 6).bend(lambda x, y, z: (x * (1 - 2.5 * max(0, z - .05)), y - .9 * max(0, z - .06), z))
    ears = (ear + ball((.05, .02, .07), (0, -.028, .07), DEEP, 8, 5)).turn(8, 24, 0).move(.15, -.20, .66).bone('ear_L')
    ears += ears.mirrored()
    tail = tube([(0, .38, .36), (.05, .44, .40), (.0, .48, .45), (-.05, .45, .49), (0, .42, .52)], [.028, .026, .022, .018, .010], DEEP, 6, 12).bone('tail')
    legs = []
    for name, (x, y) in dict(FL=(.13, -.12), FR=(-.13, -.12), BL=(.14, .20), BR=(-.14, .20)).items():
        leg = tube([(x, y, .20), (x, y, .03)], [.085, .078], SKIN, 8, 4) + ball((.08, .085, .045), (x, y - .01, .045), mix(DEEP, 'trunk', .35), 8, 5)
        legs.append(leg.bone(f'leg_{name}'))
    skin = join(head, snout)
    eye = drape(patch(oval(.125, .565, .036, .046, 12), 'eye', 1), skin, dome=.014)
    eye += drape(patch(oval(.137, .583, .013, .015, 7), '#ffffff', 0), eye, lift=.008)
    shut = drape(tube([(.125 + .045 * math.cos(a), 0, .555 + .03 * math.sin(a)) for a in np.linspace(math.pi, 0, 6)], .011, 'eye', 4, 7), skin, lift=.006)
    cheek = drape(patch(oval(.195, .485, .042, .026, 9), mix('blush', 'red', .2), 0), skin, lift=.006)
    late = both(eye.bone('eyes') + shut.bone('lids') + cheek.bone('head'))
    return shade(join(body, head, snout, ears, tail, *legs), reach=.3) + late


def around(first, last, rows, color, closed=False, room=.016):
    """Cloth over its body, from here to there along y."""
    rings = []
    for y in np.linspace(first, last, rows):
        r = math.sqrt(max(0, 1 - ((y - .08) / .33) ** 2))
        rings.append(np.array([((.27 * r + room) * math.cos(a), y, .33 + (.25 * r + room) * math.sin(a)) for a in np.linspace(0, math.tau, 18, False)]))
    return loft(rings, color, (False, closed))


def cloth():
    """What the smallest ones wear."""
    return shade(around(.14, .405, 6, 'white', True) + both(ball((.035, .03, .035), (.22, .16, .49), 'yellow', 8, 5)), ground=None, reach=.2).bone('body')


def vest():
    coat = join(*[around(-.06 + .075 * i, .015 + .075 * i, 2, 'white' if i % 2 else 'scarf') for i in range(4)])
    tie = both(ball((.075, .04, .055), (.075, -.36, .30), 'red', 9, 6)) + ball((.035, .04, .035), (0, -.375, .30), 'yellow', 7, 5)
    return shade(coat, ground=None, reach=.2).bone('body') + tie.bone('body')


def posture(at=(0, 0, 0), spin=(0, 0, 0), size=(1, 1, 1), lean=(0, 0, 0), look=(0, 0, 0), legs=(0, 0, 0, 0), ears=0.0, tail=0.0, shut=False):
    still = ((0, 0, 0), (0, 0, 0))
    shown = lambda yes: (*still, (1, 1, 1) if yes else (.001,) * 3)
    pose = {'root': (at, spin, size), 'body': ((0, 0, 0), lean), 'head': ((0, 0, 0), look), 'eyes': shown(not shut), 'lids': shown(shut),
            'ear_L': ((0, 0, 0), (ears, ears * .6, 0)), 'ear_R': ((0, 0, 0), (ears, -ears * .6, 0)), 'tail': ((0, 0, 0), (0, tail, tail))}
    for name, swing in zip(('FL', 'FR', 'BL', 'BR'), legs):
        pose[f'leg_{name}'] = ((0, 0, .05 * max(0, swing) / 30), (swing, 0, 0))
    return pose


def blink(t, *moments):
    return any(abs(t - m) < .02 for m in moments)


def idle(t, turn=16):
    b = wave_(t, 0, 3)
    look = turn * (smooth(.12, .22, t) - smooth(.42, .52, t)) - turn * (smooth(.6, .7, t) - smooth(.86, .96, t))
    return posture(size=(1 + .012 * b, 1 + .012 * b, 1 - .014 * b), look=(1.5 * b, look * .3, look), ears=5 * wave_(t, .1, 3), tail=12 * wave_(t, 0, 6), shut=blink(t, .1, .5, .8))


def sniff(t):
    much = smooth(.1, .25, t) - smooth(.78, .92, t)
    return posture(look=(24 * much + 3 * much * wave_(t, 0, 10), 0, 12 * much * wave_(t, 0, 1)), lean=(6 * much, 0, 0), ears=8 * much * wave_(t, 0, 5), tail=20 * wave_(t, 0, 5),
                   shut=blink(t, .05, .95))


def swing(t):
    """It sits on its bottom, and lets its legs hang."""
    kick = 14 * wave_(t, 0, 2)
    return posture(at=(0, .06, -.05), lean=(-34, 0, 0), look=(20, 4 * wave_(t), 6 * wave_(t, .2)), legs=(38 + kick, 38 - kick, 58 + kick, 58 - kick), ears=10 * wave_(t, 0, 2),
                   tail=10 * wave_(t, 0, 4), shut=.35 < t < .65)


def stride(t, wide, high, lean=0.0):
    s = lambda lag: wide * wave_(t, lag)
    return posture(at=(0, 0, high * abs(wave_(t, .12))), lean=(lean + 2.5 * wave_(t, .1, 2), 0, 2 * wave_(t)), look=(-lean * .6 + 3 * wave_(t, .3, 2), 0, 2 * wave_(t, .5)),
                   legs=(s(0), s(.5), s(.55), s(.05)), ears=wide * .35 * (wave_(t, .25, 2) + 1), tail=14 * wave_(t, 0, 2))


def jump(t):
    crouch = smooth(0, .14, t) - smooth(.18, .30, t) + smooth(.84, .90, t) - smooth(.92, 1, t)
    up = max(0, math.sin(math.pi * min(1, max(0, (t - .2) / .66))))
    return posture(at=(0, 0, .55 * up), size=(1 + .12 * crouch, 1 + .12 * crouch, 1 - .18 * crouch), lean=(-14 * up * (1 - t) * 2, 0, 0), legs=(-38 * up, -38 * up, 42 * up, 42 * up),
                   ears=-26 * up + 14 * crouch, tail=30 * up, shut=crouch > .5)


def eat(t):
    chew = wave_(t, 0, 4)
    return posture(lean=(15, 0, 0), look=(26 + 7 * chew, 3 * wave_(t, 0, 2), 4 * wave_(t)), ears=7 * chew, tail=22 * wave_(t, 0, 4), shut=.3 < t < .8)


def sleep(t):
    b = wave_(t)
    return posture(at=(0, 0, -.115), size=(1.05 + .02 * b, 1.03 + .012 * b, .95 - .02 * b), look=(22, 16, 8), legs=(62, 62, -62, -62), ears=16, tail=4 * b, shut=True)


def slide(t):
    """On its belly, with all legs away from it."""
    shake = wave_(t, 0, 3)
    return posture(at=(0, 0, -.10), lean=(4 * shake, 3 * shake, 0), look=(-22, 0, 5 * shake), legs=(72, 72, -72, -72), ears=-26 + 8 * shake, tail=18 * shake, shut=.5 < t < .7)


ACTS = dict(idle01=(idle, 3.2), idle02=(sniff, 3.0), swing=(swing, 1.8), walk=(lambda t: stride(t, 30, .025), .62), run=(lambda t: stride(t, 46, .09, 4), .36),
            jump=(jump, 1.0), eat=(eat, 1.6), sleep=(sleep, 2.8), slide=(slide, .9))

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'characters')


def write(name, shape, acts=()):
    rig = skeleton('snoutle', BONES)
    for act_, (pose, seconds) in dict(acts).items():
        act(rig, act_, seconds, pose, 1 if seconds < 1 else 2, GROWING, JUMPING)
    export([rig, build(shape, name, rig)], os.path.join(TARGET, name + '.glb'))
    print(f'{name}: {shape.triangles()} triangles')


if __name__ == '__main__':
    kit.FINE = .72                                         # they are seen from far above
    for name, worn in dict(Pig=None, PigSmall=cloth, PigDressed=vest).items():
        clear()
        write(name, pig() + worn() if worn else pig(), {} if worn else ACTS)     # all move with the first one's motions
