"""What the player's cat does beside the board and beside dialogs.

Each reaction is a row of poses: (moment, pose). Between two of them everything moves softly, and the head, the ears and
the tail come a little late. A pose is one of the three below with whatever differs; what a pose holds stands at
`posture`. The board lies to the right of the picture, where the cat's left side is (+X).
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from moves import *  # noqa: E402,F403

PAWS = ('paw_L', 'paw_R', 'foot_L', 'foot_R')
SIT = dict(hips=SEAT, chest=(-8, 0, 0), gaze=(3, 0, 0), neck=(0, -.03, -.085), ears=(0, 0), lift=0.0, turn=0.0, at=(0, 0, 0),
           size=(1, 1, 1), tail=((-76, -24), (-92, -50), (-96, -44), (-90, -44)), drop=0.0, fall=0.0, eyes='calm', mouth=False,
           brows=None, tool=None, **FEET)
UP = {**SIT, **dict(hips=((0, -.06, .02), (-58, 0, 0)), chest=(-14, 0, 0), gaze=(0, 0, 0), neck=(0, -.02, -.10),
                    tail=((14, -20), (24, -24), (38, -10), (50, 10)), eyes='open',
                    foot_L=((.01, -.06, 0), (0, 0, 8)), foot_R=((-.01, -.06, 0), (0, 0, -8)),
                    paw_L=((.05, -.20, .27), (-55, 0, 10)), paw_R=((-.05, -.20, .27), (-55, 0, -10)))}
DOWN = {**UP, **dict(hips=((0, -.06, -.06), (-50, 0, 0)), chest=(-6, 0, 0), gaze=(10, 0, 0), size=(1.05, 1.05, .93))}

HIGH_L, HIGH_R = ((.27, -.06, .64), (-80, 0, -20)), ((-.27, -.06, .64), (-80, 0, 20))       # beside the ears
LAGS = dict(gaze=.035, neck=.02, ears=.07, tail=.09)


def but(pose, **differs):
    return {**pose, **differs}


def between(a, b, t):
    if isinstance(a, (tuple, list)):
        return tuple(between(x, y, t) for x, y in zip(a, b))
    return a + (b - a) * t


def added(a, b):
    return tuple(added(x, y) for x, y in zip(a, b)) if isinstance(a, tuple) else a + b


def at(poses, t, key):
    for (start, a), (end, b) in zip(poses, poses[1:]):
        if t <= end:
            a, b = a[key], b[key]
            if not isinstance(a, (tuple, float, int)) or isinstance(a, bool) or b is None:
                return a if t < end else b
            return between(a, b, smooth(start, end, t))
    return poses[-1][1][key]


def acted(*poses, life=None, lag=1.0):
    """The reaction through these poses. Life: small movements on top, fn(t) -> {key: value to add}. Lag: how far head and
    tail stay behind; less in a long one."""
    def pose(t):
        now = {k: at(poses, max(0, t - lag * LAGS.get(k, 0) * (t < .93)), k) for k in SIT}
        for k, more in (life(t) if life else {}).items():
            now[k] = added(now[k], more)
        shown = [(now['tool'], 1)] if now['tool'] else []
        return posture(now['hips'], now['chest'], now['gaze'], now['neck'], now['tail'], now['ears'],
                       {p: now[p] for p in PAWS}, now['eyes'], now['mouth'], now['lift'], now['brows'],
                       (now['at'], (0, 0, now['turn']), now['size']), shown + [('drop', now['drop']), ('fall', now['fall'])])
    return pose


def breath(t, times=2, much=1.0):
    b = wave_(t, 0, times) * much
    return dict(chest=(-1.2 * b, 0, 0), gaze=(1.5 * b, 0, 0), hips=((0, 0, .002 * b), (0, 0, 0)),
                tail=tuple((much * 5 * (i + 1) * wave_(t, .1 * i), 0) for i in range(4)))


def eyes_shut(pose, moment, wide=.02):
    """A blink: the poses around a moment."""
    return (moment, but(pose, eyes='asleep')), (moment + wide, pose)


BOARD = dict(gaze=(5, 0, 24))
A, B = but(SIT, gaze=(2, 6, 24), neck=(.012, -.03, -.085)), but(SIT, gaze=(4, -4, -4))
idle = acted((0, SIT), *eyes_shut(SIT, .08), (.16, SIT), (.24, A), *eyes_shut(A, .38), (.50, A), (.58, B), *eyes_shut(B, .66),
             (.80, but(B, ears=(22, 0))), (.83, B), (.90, SIT), (1, SIT), life=breath)

look = acted((0, SIT), (.15, but(SIT, gaze=(-8, 8, 34), neck=(.03, -.05, -.075), ears=(-12, -12))),
             (.45, but(SIT, gaze=(-8, 14, 34), neck=(.04, -.05, -.075), ears=(-12, -12))), (.58, but(SIT, gaze=(2, -10, -6))),
             (.62, but(SIT, gaze=(2, -10, -6), eyes='happy')), (.82, but(SIT, gaze=(2, -6, -4), eyes='happy')), (1, SIT), life=breath)

LICK = but(SIT, paw_R=((.035, -.35, .40), (-95, 0, 25)), gaze=(16, -8, 6), eyes='asleep')
WIPE = but(SIT, paw_R=((-.13, -.46, .50), (-185, 0, 0)), gaze=(20, -16, 8), eyes='asleep')
DOWNWARDS = but(WIPE, paw_R=((-.04, -.48, .40), (-185, 0, 0)))
groom = acted((0, SIT), (.12, LICK), (.18, but(LICK, gaze=(8, -8, 6))), (.24, LICK), (.30, but(LICK, gaze=(8, -8, 6))), (.36, LICK),
              (.46, WIPE), (.54, DOWNWARDS), (.63, WIPE),
              (.72, DOWNWARDS), (.86, but(SIT, eyes='happy')), (1, SIT), life=breath)

YAWN = but(SIT, gaze=(-20, 0, 0), eyes='asleep', mouth=True, ears=(24, 24), size=(.98, .98, 1.04))
stretch = acted((0, SIT), (.22, but(SIT, gaze=(8, 0, 0), eyes='asleep')), (.40, YAWN), (.62, YAWN), (.70, but(SIT, gaze=(6, 14, 0), eyes='asleep')),
                (.76, but(SIT, gaze=(6, -14, 0), eyes='asleep')), (.82, but(SIT, gaze=(6, 12, 0), eyes='asleep')), (.90, SIT), (1, SIT))

NERVOUS = but(SIT, hips=((0, -.05, -.085), (-36, 0, 0)), gaze=(8, 0, 24), ears=(30, 30), brows=16.0, drop=1.0,
              paw_L=((-.05, -.32, .32), (-70, 0, 25)), paw_R=((.05, -.32, .32), (-70, 0, -25)))
worried = acted((0, NERVOUS), (.10, but(NERVOUS, fall=.2)), (.40, but(NERVOUS, fall=1.0, gaze=(8, 6, 28))), (.50, but(NERVOUS, fall=1.0, drop=0.0, gaze=(4, -6, -8))),
                (.52, but(NERVOUS, drop=0.0, gaze=(4, -6, -8))), (.60, but(NERVOUS, gaze=(4, -6, -8))), (.85, but(NERVOUS, gaze=(4, -6, -6), fall=.7)), (.93, but(NERVOUS, fall=1.0, drop=0.0)),
                (.95, but(NERVOUS, drop=0.0)), (1, NERVOUS),
                life=lambda t: dict(hips=((.004 * wave_(t, 0, 14), 0, 0), (0, 0, 0)), gaze=(0, 1.2 * wave_(t, .2, 14), 0)))

FRIGHT = but(UP, gaze=(-6, 0, 12), ears=(34, 34), brows=20.0, mouth=True, drop=1.0,
             paw_L=((.205, -.20, .50), (-75, 0, -10)), paw_R=((-.205, -.20, .50), (-75, 0, 10)))
panic = acted((0, FRIGHT), (.25, but(FRIGHT, gaze=(-2, 12, 30), hips=((.03, -.06, .0), (-58, 0, 6)))), (.5, FRIGHT),
              (.75, but(FRIGHT, gaze=(-2, -12, -14), hips=((-.03, -.06, .0), (-58, 0, -6)))), (1, FRIGHT),
              life=lambda t: dict(hips=((.005 * wave_(t, 0, 9), 0, .012 * abs(wave_(t, 0, 2))), (0, 0, 0))))

JOY = but(UP, paw_L=HIGH_L, paw_R=HIGH_R, eyes='happy', mouth=True, gaze=(-8, 0, 6), ears=(-8, -8), size=(.97, .97, 1.05))
happy = acted((0, SIT), (.14, but(DOWN, eyes='happy')), (.32, but(JOY, lift=.30)), (.46, but(JOY, size=(1.06, 1.06, .92))), (.54, JOY),
              (.64, but(JOY, gaze=(-8, 10, 6))), (.74, but(JOY, gaze=(-8, -10, 2))), (.88, but(SIT, eyes='happy')), (1, SIT))

APART = but(UP, paw_L=((.14, -.30, .36), (-60, 0, -35)), paw_R=((-.14, -.30, .36), (-60, 0, 35)), eyes='happy', mouth=True, gaze=(-2, 0, 14))
TOGETHER = but(APART, paw_L=((-.055, -.36, .36), (-60, 0, -15)), paw_R=((.055, -.36, .36), (-60, 0, 15)), size=(1.02, 1.02, .97))
clap = acted((0, SIT), (.16, APART), (.25, TOGETHER), (.34, APART), (.43, TOGETHER), (.52, but(APART, gaze=(-2, 10, 14))), (.61, TOGETHER),
             (.70, but(APART, gaze=(-2, -8, 10))), (.86, but(SIT, eyes='happy')), (1, SIT))

ARMED = dict(tool='boomerang', ears=(-10, -10), brows=-14.0)
AIM = but(UP, **ARMED, hips=((-.03, -.06, .0), (-58, 0, -14)), gaze=(-2, 0, 32), paw_R=((-.34, -.10, .56), (-80, 0, 20)),
          paw_L=((.20, -.30, .34), (-60, 0, -20)))
WOUND = but(AIM, hips=((-.06, -.04, -.03), (-54, 0, -30)), gaze=(4, -4, 30), paw_R=((-.38, .0, .62), (-70, 0, 30)), size=(1.03, 1.03, .96))
aim = acted((0, SIT), (.30, but(DOWN, **ARMED)), (.62, but(AIM, lift=.10)), (.80, but(AIM, size=(1.04, 1.04, .95))), (1, AIM))
aiming = acted((0, AIM), (.5, but(AIM, hips=((-.04, -.06, -.012), (-57, 0, -18)), paw_R=((-.35, -.08, .59), (-80, 0, 24)))), (1, AIM),
               life=lambda t: dict(tail=((6 * wave_(t, 0, 2), 0), (12 * wave_(t, .1, 2), 0), (18 * wave_(t, .2, 2), 0), (24 * wave_(t, .3, 2), 0))))
THROWN = but(AIM, tool=None, hips=((.07, -.09, .0), (-62, 0, 34)), gaze=(0, 0, 40), paw_R=((.20, -.42, .40), (-60, 0, -50)),
             paw_L=((.14, -.05, .26), (-40, 0, 0)), mouth=True, brows=None)
throw = acted((0, AIM), (.26, WOUND), (.34, WOUND), (.40, but(AIM, hips=((.0, -.08, .03), (-60, 0, 8)), paw_R=((-.10, -.32, .66), (-90, 0, 0)), size=(.97, .97, 1.05))),
              (.405, but(AIM, tool=None, hips=((.0, -.08, .03), (-60, 0, 8)), paw_R=((-.10, -.32, .66), (-90, 0, 0)))), (.48, THROWN),
              (.66, but(THROWN, eyes='happy')), (.86, but(SIT, eyes='happy')), (1, SIT))

AWAY = (-1.45, 0, 0)
HOP = but(UP, eyes='happy', mouth=True, paw_L=HIGH_L, paw_R=HIGH_R, size=(.95, .95, 1.08), gaze=(-6, 0, 16))
popup_in = acted((0, but(HOP, at=AWAY, lift=.05, turn=30.0)), (.16, but(HOP, at=(-.95, 0, 0), lift=.42, turn=22.0)), (.30, but(DOWN, at=(-.5, 0, 0), turn=14.0)),
                 (.47, but(HOP, at=(-.18, 0, 0), lift=.38, turn=6.0)), (.60, but(DOWN, size=(1.12, 1.12, .84), eyes='happy')),
                 (.72, but(HOP, size=(.98, .98, 1.03))), (.84, but(SIT, eyes='happy')), (1, SIT))
popup_out = acted((0, SIT), (.14, but(SIT, eyes='happy', paw_R=((-.22, -.10, .50), (-75, 26, 0)))), (.24, but(SIT, eyes='happy', paw_R=((-.28, -.10, .50), (-75, -26, 0)))),
                  (.34, but(SIT, eyes='happy', paw_R=((-.22, -.10, .50), (-75, 26, 0)))), (.46, but(DOWN, turn=-20.0)),
                  (.62, but(HOP, at=(-.5, 0, 0), lift=.34, turn=-40.0)), (.74, but(DOWN, at=(-.8, 0, 0), turn=-50.0)),
                  (.90, but(HOP, at=(-1.3, 0, 0), lift=.34, turn=-50.0)), (1, but(HOP, at=(-1.7, 0, 0), turn=-50.0)))

bonus = acted((0, SIT), (.12, but(DOWN, eyes='happy')), (.20, but(DOWN, size=(1.10, 1.10, .86))), (.34, but(JOY, lift=.34, turn=180.0)), (.46, but(JOY, turn=360.0, size=(1.08, 1.08, .90))),
              (.54, but(JOY, turn=360.0, lift=.12)), (.62, but(JOY, turn=360.0)), (.72, but(JOY, turn=360.0, gaze=(-8, 12, 8))), (.82, but(JOY, turn=360.0, gaze=(-8, -12, 2))),
              (.92, but(SIT, turn=360.0, eyes='happy')), (1, but(SIT, turn=360.0)))

PROUD = but(UP, eyes='happy', mouth=True, paw_R=((-.24, -.10, .66), (-85, 0, 30)), paw_L=((.10, -.16, .20), (-30, 0, 50)), gaze=(-8, 8, 8),
            hips=((.02, -.06, .02), (-58, 0, 6)))
victory = acted((0, SIT), (.14, but(DOWN, eyes='happy')), (.34, but(JOY, lift=.36)), (.48, but(DOWN, size=(1.10, 1.10, .86), eyes='happy')),
                (.64, but(PROUD, size=(.97, .97, 1.05))), (.76, PROUD), (1, but(PROUD, gaze=(-8, 10, 8))))

SWING_L = but(UP, eyes='happy', mouth=True, hips=((.06, -.06, .02), (-58, 0, 10)), gaze=(-4, 12, 10), paw_L=((.30, -.14, .44), (-70, 0, -40)),
              paw_R=((.02, -.28, .36), (-60, 0, -30)), foot_R=((-.03, -.06, .05), (20, 0, -8)))
SWING_R = but(UP, eyes='happy', mouth=True, hips=((-.06, -.06, .02), (-58, 0, -10)), gaze=(-4, -12, -6), paw_R=((-.30, -.14, .44), (-70, 0, 40)),
              paw_L=((-.02, -.28, .36), (-60, 0, 30)), foot_L=((.03, -.06, .05), (20, 0, 8)))
MIDDLE = but(DOWN, eyes='happy', mouth=True, paw_L=APART['paw_L'], paw_R=APART['paw_R'], size=(1.03, 1.03, .95))
dance = acted((0, MIDDLE), (.13, SWING_L), (.25, MIDDLE), (.38, SWING_R), (.5, MIDDLE), (.63, SWING_L), (.75, MIDDLE), (.88, SWING_R), (1, MIDDLE))

SAD = but(SIT, hips=((0, -.04, -.095), (-30, 0, 0)), chest=(6, 0, 0), gaze=(26, 0, 6), neck=(0, -.05, -.12), ears=(40, 40), eyes='asleep', brows=20.0,
          tail=((-60, -30), (-80, -60), (-90, -70), (-90, -80)), size=(1.02, 1.02, .97))
failure = acted((0, SIT), (.10, but(SIT, gaze=(-6, 0, 24), ears=(-10, -10), brows=14.0)), (.22, but(SIT, gaze=(-6, 0, 24), ears=(20, 20), brows=18.0)),
                (.42, SAD), (.50, but(SAD, drop=1.0)), (.66, but(SAD, drop=1.0, fall=2.0, gaze=(28, 6, 6))), (.70, but(SAD, fall=2.0, gaze=(28, 6, 6))),
                (.84, but(SAD, gaze=(24, -6, 4), chest=(2, 0, 0))), (1, SAD))

ARM = dict(tool='hammer', brows=-14.0)
OVER = but(UP, **ARM, hips=((0, -.04, .02), (-66, 0, 0)), gaze=(-12, 0, 16), paw_R=((-.30, .0, .70), (-130, 0, 0)), paw_L=((.10, -.30, .34), (-60, 0, -10)), size=(.96, .96, 1.06))
STRUCK = but(DOWN, **ARM, hips=((.02, -.10, -.05), (-38, 0, 6)), gaze=(14, 0, 18), paw_R=((-.02, -.42, .26), (0, 0, -14)), paw_L=((.10, -.10, .24), (-40, 0, 0)), size=(1.10, 1.10, .88))
swing = acted((0, SIT), (.16, but(DOWN, **ARM)), (.36, OVER), (.48, but(OVER, gaze=(-16, 0, 16), size=(.95, .95, 1.08))), (.56, STRUCK), (.62, but(STRUCK, lift=.04, size=(.98, .98, 1.02))),
              (.70, STRUCK), (.80, but(UP, eyes='happy', mouth=True)), (.90, but(SIT, eyes='happy')), (1, SIT))

CALL = but(UP, eyes='asleep', gaze=(6, 0, 0), paw_L=((-.05, -.34, .34), (-70, 0, -20)), paw_R=((.05, -.34, .34), (-70, 0, 20)))
magic = acted((0, SIT), (.14, CALL), (.30, but(CALL, lift=.04, size=(.98, .98, 1.03))), (.44, but(CALL, size=(1.06, 1.06, .91), gaze=(14, 0, 0))), (.54, but(JOY, lift=.26)),
              (.72, but(JOY, lift=.20, gaze=(-10, 6, 10))), (.84, but(DOWN, eyes='happy')), (.93, but(SIT, eyes='happy')), (1, SIT))

FISTS = but(UP, brows=-16.0, hips=((0, -.06, -.02), (-54, 0, 4)), gaze=(4, 0, 20), ears=(-10, -10),
            paw_L=((.03, -.36, .38), (-95, 0, -10)), paw_R=((-.03, -.30, .33), (-95, 0, 10)))
guard = acted((0, FISTS), (.25, but(FISTS, lift=.03, paw_L=((.02, -.34, .34), (-95, 0, -10)), paw_R=((-.03, -.34, .38), (-95, 0, 10)))), (.5, FISTS),
              (.75, but(FISTS, lift=.03, hips=((.02, -.06, -.02), (-54, 0, 4)), paw_L=((.02, -.34, .34), (-95, 0, -10)), paw_R=((-.03, -.34, .38), (-95, 0, 10)))), (1, FISTS))


def rush(t):
    """Running where it stands, all paws flying."""
    pose = walk(t)
    bounce = abs(wave_(t, .05, 1))
    pose['root'] = ((0, 0, .05 * bounce), (0, 0, 38), (1 - .03 * bounce, 1 - .03 * bounce, 1 + .05 * bounce))
    pose['mouth'] = ((0, -.088, 0), (0, 0, 0))
    return pose


REACTIONS = dict(idle=(idle, 7.0), look=(look, 3.4), groom=(groom, 4.0), stretch=(stretch, 3.0), worried=(worried, 2.8), panic=(panic, 1.4),
                 happy=(happy, 1.7), clap=(clap, 1.8), aim=(aim, .8), aiming=(aiming, 1.2), throw=(throw, 1.5), popup_in=(popup_in, 1.3),
                 popup_out=(popup_out, 1.5), bonus=(bonus, 2.4), victory=(victory, 2.0), dance=(dance, 1.8), failure=(failure, 3.0),
                 swing=(swing, 1.5), magic=(magic, 1.9), guard=(guard, 1.0), rush=(rush, .45))
