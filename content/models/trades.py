"""What the cats of the island do for a living and for fun: `blender -b -P trades.py` writes the motions.

They are rows of poses like those in partner.py. What a cat holds hangs on its paws, so it needs no bones here.
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import cat as cats  # noqa: E402
import kit  # noqa: E402
from partner import *  # noqa: E402,F403

BOTH = dict(paw_L=((.0, -.32, .31), (-80, 0, -6)), paw_R=((.0, -.32, .31), (-80, 0, 6)))     # before the chest

# At a table: a bite from the left paw, and a sip from the right one
SERVED = but(SIT, paw_L=((.03, -.30, .27), (-70, 0, -12)), paw_R=((-.03, -.30, .27), (-70, 0, 12)), gaze=(8, 0, 0))
BITE = but(SERVED, paw_L=((-.05, -.36, .42), (-95, 0, -20)), gaze=(4, 6, -4), mouth=True, eyes='happy')
CHEW = but(SERVED, gaze=(-2, 0, 0), eyes='happy', size=(1.02, 1.02, .98))
SIP = but(SERVED, paw_R=((.05, -.36, .44), (-120, 0, 16)), gaze=(-12, -4, 4), eyes='asleep')
eat = acted((0, SERVED), (.14, BITE), (.20, BITE), (.28, CHEW), (.34, but(CHEW, size=(.99, .99, 1.01))), (.40, CHEW), (.46, but(CHEW, size=(.99, .99, 1.01))),
            (.56, SERVED), (.66, SIP), (.78, but(SIP, gaze=(-20, -4, 4))), (.88, but(SERVED, eyes='happy')), (1, SERVED), life=breath)

# At a counter: one paw after the other presses and turns what lies there
BENCH = but(UP, hips=((0, -.07, .0), (-52, 0, 0)), gaze=(16, 0, 0), eyes='calm', paw_L=((.03, -.31, .26), (-70, 0, -16)), paw_R=((-.03, -.31, .26), (-70, 0, 16)))
PRESS_L = but(BENCH, paw_L=((.0, -.35, .17), (-50, 0, -10)), gaze=(20, 4, 6), hips=((.02, -.08, -.012), (-49, 0, 5)))
PRESS_R = but(BENCH, paw_R=((.0, -.35, .17), (-50, 0, 10)), gaze=(20, -4, -6), hips=((-.02, -.08, -.012), (-49, 0, -5)))
work = acted((0, BENCH), (.12, PRESS_L), (.24, BENCH), (.36, PRESS_R), (.48, BENCH), (.58, PRESS_L), (.68, BENCH), (.80, but(BENCH, gaze=(-6, 8, 10), eyes='happy')), (.92, but(BENCH, gaze=(-6, -6, -8))), (1, BENCH))

GIVE = but(UP, **BOTH, gaze=(4, 0, 0))
REACHED = but(GIVE, paw_L=((-.02, -.44, .26), (-80, 0, -6)), paw_R=((.02, -.44, .26), (-80, 0, 6)), hips=((0, -.10, -.02), (-44, 0, 0)), eyes='happy', mouth=True)
give = acted((0, GIVE), (.30, REACHED), (.60, REACHED), (.78, but(UP, eyes='happy', mouth=True, gaze=(-6, 8, 6))), (1, UP))

BOW = but(UP, hips=((0, .0, .0), (-24, 0, 0)), gaze=(38, 0, 0), neck=(0, -.04, -.12), eyes='asleep', paw_L=((.0, -.16, .16), (-40, 0, 0)), paw_R=((.0, -.16, .16), (-40, 0, 0)))
bow = acted((0, UP), (.28, BOW), (.58, BOW), (.80, but(UP, eyes='happy')), (1, UP))

# Its paws before its eyes, and a new face behind them
HIDDEN = but(UP, paw_L=((-.01, -.42, .55), (-95, 0, -14)), paw_R=((.01, -.42, .55), (-95, 0, 14)), eyes='asleep', gaze=(10, 0, 0))
reveal = acted((0, UP), (.20, HIDDEN), (.34, but(HIDDEN, gaze=(10, 0, 8))), (.48, but(HIDDEN, gaze=(10, 0, -8))), (.60, HIDDEN), (.72, but(JOY, lift=.10)), (.86, but(UP, eyes='happy', mouth=True)), (1, UP))

# With a rod in the right paw
ROD = but(UP, hips=((0, -.06, .0), (-56, 0, 0)), gaze=(10, 0, 0), eyes='calm', paw_R=((.0, -.34, .28), (-70, 0, 14)), paw_L=((-.05, -.30, .25), (-60, 0, -20)))
BACK = but(ROD, paw_R=((-.22, -.02, .62), (-150, 0, 20)), paw_L=((.04, -.16, .48), (-90, 0, -10)), gaze=(-10, 0, -8), hips=((0, -.02, .02), (-64, 0, -8)))
FRONT = but(ROD, paw_R=((.0, -.44, .34), (-40, 0, 10)), hips=((0, -.11, -.02), (-44, 0, 6)), gaze=(6, 0, 6), size=(.98, .98, 1.03))
fish_cast = acted((0, ROD), (.30, BACK), (.42, but(BACK, gaze=(-12, 0, -8))), (.54, FRONT), (.72, but(FRONT, size=(1, 1, 1))), (1, ROD))
fish_wait = acted((0, ROD), *eyes_shut(ROD, .22), (.40, but(ROD, gaze=(6, 8, 10))), (.55, but(ROD, gaze=(6, 8, 10), ears=(12, 0))), (.70, but(ROD, gaze=(12, -6, -6))), (1, ROD), life=breath)
PULL = but(ROD, brows=-14.0, hips=((0, .0, -.03), (-64, 0, 0)), gaze=(8, 0, 0), paw_R=((-.01, -.26, .36), (-100, 0, 14)), paw_L=((-.05, -.24, .33), (-90, 0, -20)), ears=(-10, -10))
fish_bite = acted((0, PULL), (.25, but(PULL, hips=((.02, -.05, -.02), (-56, 0, 6)), gaze=(12, 4, 8))), (.5, PULL), (.75, but(PULL, hips=((-.02, -.05, -.02), (-56, 0, -6)), gaze=(12, -4, -8))), (1, PULL),
                  life=lambda t: dict(hips=((.004 * wave_(t, 0, 9), 0, 0), (0, 0, 0))))
fish_pull = acted((0, PULL), (.16, but(PULL, size=(1.08, 1.08, .90))), (.36, but(BACK, mouth=True, lift=.12)), (.62, but(BACK, mouth=True, eyes='happy')), (1, but(UP, eyes='happy')))
HELD = but(UP, **BOTH, eyes='happy', mouth=True, gaze=(-4, 0, 0))
hold = acted((0, HELD), (.25, but(HELD, hips=((.02, -.06, .02), (-58, 0, 8)), gaze=(-4, 8, 8))), (.5, but(HELD, lift=.02)), (.75, but(HELD, hips=((-.02, -.06, .02), (-58, 0, -8)), gaze=(-4, -8, -8))), (1, HELD), life=breath)
LIFTED = but(HELD, paw_L=((.25, -.03, .80), (-120, 0, -10)), paw_R=((-.25, -.03, .80), (-120, 0, 10)), gaze=(-14, 0, 0))
hold_high = acted((0, LIFTED), (.25, but(LIFTED, hips=((.03, -.06, .0), (-58, 0, 6)))), (.5, but(LIFTED, lift=.03)), (.75, but(LIFTED, hips=((-.03, -.06, .0), (-58, 0, -6)))), (1, LIFTED), life=breath)

# In warm water up to its chest
WARM = but(SIT, hips=((0, -.05, -.10), (-36, 0, 0)), eyes='asleep', gaze=(-8, 0, 0), paw_L=((.12, -.16, .18), (-60, 0, -30)), paw_R=((-.12, -.16, .18), (-60, 0, 30)))
bathe = acted((0, WARM), (.30, but(WARM, gaze=(-10, 8, 6))), (.50, but(WARM, gaze=(-12, 8, 6), eyes='happy')), (.70, but(WARM, gaze=(-8, -8, -6), eyes='happy')), (1, WARM), life=lambda t: breath(t, 2, 2))

# The dance around the drum: two steps, a clap, and both paws to one side
SIDE = but(UP, eyes='happy', gaze=(-4, 8, 12), hips=((.03, -.06, .02), (-58, 0, 10)), paw_L=((.26, -.18, .58), (-80, 0, -30)), paw_R=((.06, -.32, .52), (-80, 0, -10)), foot_R=((-.01, -.12, .05), (20, 0, -8)))
OTHER = but(UP, eyes='happy', gaze=(-4, -8, -12), hips=((-.03, -.06, .02), (-58, 0, -10)), paw_R=((-.26, -.18, .58), (-80, 0, 30)), paw_L=((-.06, -.32, .52), (-80, 0, 10)), foot_L=((.01, -.12, .05), (20, 0, 8)))
CLAP = but(TOGETHER, gaze=(6, 0, 0))
round_dance = acted((0, CLAP), (.14, SIDE), (.26, but(SIDE, size=(1.03, 1.03, .96))), (.38, but(UP, eyes='happy')), (.50, OTHER), (.62, but(OTHER, size=(1.03, 1.03, .96))), (.76, but(APART, gaze=(2, 0, 0))),
                    (.84, CLAP), (.92, APART), (1, CLAP))
DRUM = but(UP, eyes='happy', paw_L=((.08, -.30, .60), (-100, 0, -10)), paw_R=((-.08, -.30, .60), (-100, 0, 10)))
HIT_L, HIT_R = but(DRUM, paw_L=((.02, -.42, .30), (-50, 0, -6)), gaze=(8, 4, 6), size=(1.03, 1.03, .97)), but(DRUM, paw_R=((-.02, -.42, .30), (-50, 0, 6)), gaze=(8, -4, -6), size=(1.03, 1.03, .97))
drum = acted((0, DRUM), (.12, HIT_L), (.25, DRUM), (.37, HIT_R), (.5, DRUM), (.60, HIT_L), (.68, HIT_R), (.76, but(DRUM, lift=.05)), (.88, but(HIT_L, paw_R=HIT_R['paw_R'])), (1, DRUM))


def carry(t):
    """Upright, with something before its chest."""
    s, bob = wave_(t, .02), wave_(t, .1, 2)
    step = lambda p: ((0, -.06 - .11 * math.cos(2 * math.pi * p), .07 * max(0, math.sin(2 * math.pi * p))), (18 * max(0, math.sin(2 * math.pi * p)), 0, 0))
    paws = {'foot_L': step(t), 'foot_R': step(t + .5), 'paw_L': ((.0, -.32, .31 + .008 * bob), (-80, 0, -6)), 'paw_R': ((.0, -.32, .31 + .008 * bob), (-80, 0, 6))}
    return posture(((.022 * s, -.06, .02 + .012 * bob), (-58, 0, 5 * s)), (-14, 0, -3 * s), (4, 3 * s, 2 * s), (0, -.02, -.10),
                   [(12 * wave_(t, .1), -20), (20 * wave_(t, .2), -24), (28 * wave_(t, .3), -10), (34 * wave_(t, .4), 10)], (3 * bob, 3 * bob), paws, 'open')


TRADES = dict(eat=(eat, 4.4), work=(work, 3.0), give=(give, 1.4), bow=(bow, 1.8), reveal=(reveal, 2.2), fish_cast=(fish_cast, 1.5), fish_wait=(fish_wait, 4.0), fish_bite=(fish_bite, 1.2),
              fish_pull=(fish_pull, 1.2), hold=(hold, 2.0), hold_high=(hold_high, 2.0), bathe=(bathe, 5.0), round_dance=(round_dance, 2.4), drum=(drum, 2.4), carry=(carry, .8))


def look(path):
    """Some moments of each, beside one another."""
    kit.FINE = .8
    out, shape = [], cats.cat(**cats.CATS['amber'])
    for row, (name, (pose, _)) in enumerate(TRADES.items()):
        for column, t in enumerate((0, .15, .3, .5, .62, .8)):
            rig = skeleton(f'{name}{column}', BONES)
            act(rig, f'{name}{column}', 1, lambda _, t=t: pose(t), 30, GROWING, JUMPING)
            rig.animation_data.action = bpy.data.actions[f'{name}{column}']
            body = build(shape, f'{name}{column}', rig)
            rig.location = (column * 1.15 + 7.2 * (row % 2), 0, -(row // 2) * 1.25)
            out.append(body)
    bpy.context.scene.frame_set(0)
    preview(path, (6.5, 0, .5 - len(TRADES) // 2 * .62), 14.6, 12, 0, (1600, 1120), 8, flat=True)


if __name__ == '__main__':
    clear()
    if '--' in sys.argv:                                               # `-- look.png`
        look(sys.argv[-1])
    else:
        kit.FINE = .3
        rig = skeleton('cat', BONES)
        for action, (pose, seconds) in TRADES.items():
            act(rig, action, seconds, pose, 1 if seconds < 2 else 2, GROWING, JUMPING)
        export([rig, build(ball((.01, .01, .01)).bone('root'), 'Trades', rig)], os.path.join(cats.TARGET, 'CatTrades.glb'))
