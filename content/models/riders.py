"""Pigs with a saddle, the rod that leads them, and what a cat does up there: `blender -b -P riders.py` writes them, and
`blender -b -P riders.py -- LOOK.png` shows some moments.

Nothing hops here: the game lets pig, cat and rod hop together.
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import cat as cats  # noqa: E402
import contests  # noqa: E402
import kit  # noqa: E402
import snoutle  # noqa: E402
from partner import *  # noqa: E402,F403

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'events')
PIG = contests.PIG                                         # times as large as those of the park
SEAT_AT = (0, .10 * PIG, .545 * PIG + .01)                 # where the cat sits
TIP = (.03, -1.30, 1.98)                                   # of the rod

# ---- the cat, with both paws at the rod

RIDE = but(contests.RIDE, mouth=False, eyes='open', ears=(6, 6), gaze=(0, 0, -10))
sway_ = lambda t, times=1: dict(tail=tuple((7 * (i + 1) * wave_(t, .1 * i, times), 4 * wave_(t, .1 * i, times)) for i in range(4)))
ride_idle = acted((0, RIDE), *eyes_shut(RIDE, .12), (.26, but(RIDE, gaze=(2, 8, 16))), (.42, but(RIDE, gaze=(2, 8, 16))), (.56, but(RIDE, gaze=(0, -4, -26))), (.74, but(RIDE, gaze=(0, -4, -26), eyes='happy')), (1, RIDE),
                  life=lambda t: {**breath(t), **sway_(t)})


def running(pose):
    """Up and down with the gallop; all that hangs comes late."""
    def life(t):
        b, late = wave_(t), wave_(t, .22)
        return dict(hips=((0, 0, .022 * b), (2.5 * b, 0, 0)), chest=(3 * late, 0, 0), gaze=(2.5 * late, 1.5 * b, 0), neck=(0, 0, -.012 * late), ears=(14 + 12 * late, 14 + 12 * late),
                    paw_L=((0, 0, .014 * late), (0, 0, 0)), paw_R=((0, 0, .014 * late), (0, 0, 0)), tail=tuple((5 * (i + 1) * wave_(t, .12 * i + .2), 7 * (i + 1) * wave_(t, .14 * i)) for i in range(4)))
    return acted((0, pose), (1, pose), life=life, lag=0)


EAGER = but(RIDE, mouth=True, hips=((0, -.05, -.050), (-24, 0, 0)))
STERN = but(RIDE, brows=-14.0, hips=((0, -.06, -.050), (-20, 0, 0)), gaze=(4, 0, -14))
CHEER = but(JOY, foot_L=RIDE['foot_L'], foot_R=RIDE['foot_R'], hips=RIDE['hips'], chest=(-2, 0, 0), neck=(0, -.03, -.06), size=(1, 1, 1), tail=RIDE['tail'], gaze=(-2, 0, -32))
SIDES = [but(CHEER, gaze=(-4, 8 * s, -32 + 10 * s), paw_L=((.27, -.06, .62 + .05 * s), (-80, 0, -20)), paw_R=((-.27, -.06, .62 - .05 * s), (-80, 0, 20)), hips=((.02 * s, -.03, -.04), (-30, 0, 6 * s))) for s in (1, -1)]
ride_win = acted((0, SIDES[0]), (.25, CHEER), (.5, SIDES[1]), (.75, CHEER), (1, SIDES[0]), life=lambda t: {**sway_(t), 'hips': ((0, 0, .02 * abs(wave_(t))), (0, 0, 0))})
SAD = but(RIDE, gaze=(20, 0, -6), ears=(38, 38), brows=20.0, eyes='open', hips=((0, -.02, -.065), (-26, 0, 0)), neck=(0, -.04, -.09), drop=1.0, tail=((10, -12), (14, -34), (18, -50), (10, -56)))
ride_lose = acted((0, SAD), (.20, but(SAD, fall=.4)), (.45, but(SAD, gaze=(24, 8, -16), fall=1.0)), (.50, but(SAD, gaze=(24, 8, -16), drop=0.0)), (.55, but(SAD, gaze=(22, 8, -16))), *eyes_shut(but(SAD, gaze=(20, 0, -4)), .75), (1, SAD), life=breath)

STRIDE = .40
RIDES = dict(ride_idle=(ride_idle, 4.4), ride_run=(running(EAGER), STRIDE), ride_chase=(running(STERN), STRIDE), ride_win=(ride_win, 1.2), ride_lose=(ride_lose, 3.4))

# ---- the pig


def gallop(t):
    return snoutle.stride(t, 50, 0, 5)


def feast(t):
    """At last it has its acorn."""
    chew = wave_(t, 0, 4)
    return snoutle.posture(lean=(2, 0, 2 * wave_(t)), look=(8 + 6 * chew, 4 * wave_(t, 0, 2), 3 * wave_(t)), ears=10 + 8 * chew, tail=26 * wave_(t, 0, 4), shut=True)


def pant(t):
    b = wave_(t, 0, 3)
    return snoutle.posture(size=(1 + .016 * b, 1 + .01 * b, 1 - .018 * b), lean=(8, 0, 0), look=(20 + 3 * b, 0, 6 * wave_(t)), ears=24 + 3 * b, tail=-14, shut=.40 < t < .62)


ACTS = dict(stand=(snoutle.idle, 3.2), gallop=(gallop, STRIDE), feast=(feast, 1.6), pant=(pant, 2.4))


def mount(color):
    return join(*contests.mount(color)())


def rod(color):
    line = [(-.15, .02, 1.10), (-.15, -.42, 1.17), (-.09, -.92, 1.62), TIP]
    return shade(tube(line, [.034, .028, .020, .012], 'plank', 7, 16).bands(7, lambda t: color if t < .14 or .28 < t < .33 else None), ground=None, reach=.1)


def bait():
    """Hangs down from its origin."""
    return tube([(0, 0, 0), (0, .02, -.36), (0, 0, -.74)], .009, 'white', 5, 6) + shade(contests.acorn(.46), ground=None, reach=.2).turn(-6, 8, 0).move(0, 0, -1.10)


def write(name, shape, rig_name=None, bones=None, acts=(), growing=(), jumping=(), folder=TARGET):
    clear()
    if not bones:
        return export([build(shape, name)], os.path.join(folder, name + '.glb'))
    rig = skeleton(rig_name, bones)
    for action, (pose, seconds) in dict(acts).items():
        act(rig, action, seconds, pose, 1 if seconds < 1 else 2, growing, jumping)
    export([rig, build(shape, name, rig)], os.path.join(folder, name + '.glb'))
    print(f'{name}: {shape.triangles()} triangles')


def look(path):
    kit.FINE = .9
    for row, (cat_act, pig_act, color) in enumerate((('ride_idle', 'stand', contests.RED), ('ride_run', 'gallop', contests.RED), ('ride_chase', 'gallop', contests.BLUE), ('ride_win', 'feast', contests.RED), ('ride_lose', 'pant', contests.BLUE))):
        for column, t in enumerate((0, .25, .5, .75)):
            at_ = (column * 2.3, 0, -row * 2.3)
            contests.put(f'pig {color}', contests.mount(color), snoutle.BONES, ACTS[pig_act][0](t), at_, 60, PIG)
            a = math.radians(60)
            seat = (at_[0] - math.sin(a) * SEAT_AT[1], at_[1] + math.cos(a) * SEAT_AT[1], at_[2] + SEAT_AT[2])
            contests.put(f'cat {color}', lambda: [cats.cat(**cats.CATS['amber'])], BONES, RIDES[cat_act][0](t), seat, 60, 1)
            contests.stand_there(rod(color) + bait().move(*TIP), Matrix.Translation(at_) @ Matrix.Rotation(a, 4, 'Z'))
    preview(path, (3.6, 0, -3.6), 10.5, 10, 0, (1100, 1240), 8, flat=True)


if __name__ == '__main__':
    clear()
    if '--' in sys.argv:
        look(sys.argv[-1])
    else:
        kit.FINE = 1
        write('RacePigRed', mount(contests.RED), 'snoutle', snoutle.BONES, ACTS, snoutle.GROWING, snoutle.JUMPING)
        write('RacePigBlue', mount(contests.BLUE), 'snoutle', snoutle.BONES)      # moves with the first one's motions
        write('RaceRodRed', rod(contests.RED))
        write('RaceRodBlue', rod(contests.BLUE))
        write('RaceBait', bait())
        write('RaceAcorn', shade(contests.acorn(.82), ground=None, reach=.2))
        kit.FINE = .3
        write('CatRides', ball((.01, .01, .01)).bone('root'), 'cat', BONES, RIDES, GROWING, JUMPING, cats.TARGET)
