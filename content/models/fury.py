"""How monsters move. All of them have the bones below, at places of their own, and act in the same language: rows of
poses as the cat's reactions are. The board lies to the left of the picture, where a monster's right side is (-X).
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *  # noqa: E402,F403
from moves import wave_  # noqa: E402
from partner import added, at, but  # noqa: E402

PARENTS = dict(root=None, body='root', head='body', eyes='head', lids='head', pain='head', mouth='head', brow_L='head',
               brow_R='head', puff='body', arm_L='body', arm_R='body', leg_L='root', leg_R='root', wing_L='body', wing_R='body',
               tail_1='body', tail_2='tail_1', tail_3='tail_2', blast='root', shade=None)
JUMPING = ('eyes', 'lids', 'pain', 'mouth', 'brow_L', 'brow_R')      # what does not show has no size
GROWING = ('root', 'puff', 'blast', 'shade', *JUMPING)

CALM = dict(at=(0, 0, 0), spin=(0, 0, -14), size=(1, 1, 1), lean=(0, 0, 0), look=(0, 0, 0), arms=((0, 0, 0), (0, 0, 0)),
            legs=((0, 0, 0), (0, 0, 0)), wings=(0, 0), tail=0.0, curl=0.0, puff=1.0, eyes='open', mouth=False, angry=False,
            blast=0.0, shot=(0, 0, 0))
LAGS = dict(look=.02, arms=.03, wings=.03, tail=.07, curl=.05)


def bones(places):
    """places: those of the left side do for both."""
    out = {}
    for bone, parent in PARENTS.items():
        x, y, z = places.get(bone) or places.get(bone[:-1] + 'L') or ((0, 0, 0) if bone == 'shade' else places['head'])
        out[bone] = (parent, (-x, y, z) if bone.endswith('_R') else (x, y, z))
    return out


def posture(p):
    still = ((0, 0, 0), (0, 0, 0))
    shown = lambda yes: (*still, (1, 1, 1) if yes else (.001,) * 3)
    pose = {'root': (p['at'], p['spin'], p['size']), 'body': ((0, 0, 0), p['lean']), 'head': ((0, 0, 0), p['look']),
            'puff': (*still, (p['puff'],) * 3), 'blast': (p['shot'], (0, 0, 0), (max(p['blast'], .001),) * 3)}
    for name, rows in (('arm', p['arms']), ('leg', p['legs'])):
        for side, (x, y, z) in zip('LR', rows):                     # both turn alike, mirrored
            up = (0, 0, .10 * x / 40) if name == 'leg' and x > 0 else (0, 0, 0)
            pose[f'{name}_{side}'] = (up, (x, y if side == 'L' else -y, z if side == 'L' else -z))
    for side, k in (('L', 1), ('R', -1)):
        pose[f'wing_{side}'] = ((0, 0, 0), (0, -k * p['wings'][0], k * p['wings'][1]))
        pose[f'brow_{side}'] = shown(p['angry'] and p['eyes'] != 'pain')
    for i in (1, 2, 3):
        pose[f'tail_{i}'] = ((0, 0, 0), (p['curl'] * i * .6, 0, p['tail'] * i * .6))
    for name, mode in (('eyes', 'open'), ('lids', 'shut'), ('pain', 'pain')):
        pose[name] = shown(p['eyes'] == mode)
    pose['mouth'] = shown(p['mouth'])
    x, y, z = p['at']                                               # the shadow lies where the body's middle is
    middle, big = x + .45 * math.sin(math.radians(p['spin'][1])), p['size'][0] * max(.3, 1 - 1.2 * z)
    pose['shade'] = ((middle, y, 0), (0, 0, 0), (max(big, .001),) * 3)
    return pose


def acted(*poses, life=None):
    """The act through these poses. Life: small movements on top, fn(t) -> {key: value to add}."""
    def pose(t):
        now = {k: at(poses, max(0, t - LAGS.get(k, 0) * (t < .93)), k) for k in CALM}
        for k, more in (life(t) if life else {}).items():
            now[k] = added(now[k], more)
        return posture(now)
    return pose


def moods(rest, breaths=1.0, hover=0.0, flap=0.0, bounce=.25, wide=.27, fades=False, sleepy=False, leap=0.0, spin=0, high={}, hit={}, long=0.0):
    """All acts of a body. Rest: how it stands. Breaths: how fast it lives; hover, flap: of one that flies; bounce: how
    high it jumps; wide: from its middle to its side, on which
    it falls; fades: it can hide; sleepy: it dozes where others look around. Its strike: leap, how
    high it jumps; spin, degrees that it turns; high and hit, what differs in the poses before and at the blow; long, seconds
    for which it goes on."""
    def life(times, much=1.0):
        def add(t):
            b = wave_(t, 0, times) * much
            beat = wave_(t, 0, times * 3) * flap
            return dict(size=(.012 * b, .012 * b, -.016 * b), look=(1.5 * wave_(t, .12, times) * much, 0, 0), puff=.05 * b,
                        at=(0, 0, hover * (1 + wave_(t, .2, times)) * .5), wings=(beat, 0), tail=5 * much * wave_(t, .1, times),
                        arms=((3 * b, 0, 0), (3 * b, 0, 0)))
        return add

    blink = lambda pose, t: ((t, but(pose, eyes='shut')), (t + .018, pose))
    R = rest
    BOARD = but(R, look=(4, 0, -24), lean=(0, 0, -4))
    CAT = but(R, look=(-2, 8, 16), lean=(0, 0, 4))
    GRUMBLE = but(R, angry=True, look=(8, 0, -16), lean=(6, 0, 0), size=(1.03, 1.03, .96))
    STAMP = but(GRUMBLE, legs=((30, 0, 0), (0, 0, 0)), lean=(2, 5, 0), size=(.99, .99, 1.02))
    idle = acted((0, R), *blink(R, .06), (.12, R), (.18, BOARD), *blink(BOARD, .25), (.36, BOARD), (.43, R), *blink(R, .47), (.54, R),
                 (.60, GRUMBLE), (.64, STAMP), (.67, GRUMBLE), (.71, STAMP), (.74, GRUMBLE), (.82, GRUMBLE), (.89, R),
                 *blink(R, .93), (1, R), life=life(round(4 * breaths)))
    other = acted((0, R), (.12, CAT), *blink(CAT, .2), (.32, CAT), (.42, but(R, look=(-16, 0, 0), mouth=True, eyes='shut', size=(.98, .98, 1.04))),
                  (.58, but(R, look=(-16, 0, 0), mouth=True, eyes='shut', size=(.97, .97, 1.05))), (.66, but(R, look=(10, 0, 0))),
                  (.70, but(R, look=(4, 12, 0))), (.75, but(R, look=(4, -12, 0))), (.80, but(R, look=(4, 8, 0))), (.88, R), (1, R),
                  life=life(round(3 * breaths)))

    LOW = but(R, angry=True, size=(1.10, 1.10, .86), lean=(14, 0, -6), look=(-4, 0, -10), arms=((30, 0, 0), (30, 0, 0)), wings=(-20, 0))
    HIGH = but(R, angry=True, mouth=True, size=(.92, .92, 1.13), lean=(-20, 0, 4), look=(-14, 0, -10), arms=((-110, 30, 0), (-110, 30, 0)),
               wings=(45, 0), at=(.10, 0, bounce * .5), curl=-20.0, puff=1.35, legs=((20, 0, 0), (20, 0, 0)))
    HIT = but(R, angry=True, mouth=True, spin=(0, 0, -52), size=(1.12, 1.12, .88), lean=(30, 0, 0), look=(-18, 0, 0), at=(-.20, -.06, 0),
              arms=((-60, -20, 0), (-60, -20, 0)), wings=(-35, -20), curl=25.0, blast=1.0, puff=.8)
    HIGH = but(HIGH, at=(.10, 0, max(leap, bounce * .5)), **high)
    HIT = but(HIT, **hit)
    turned = lambda pose: but(pose, spin=(*pose['spin'][:2], pose['spin'][2] + spin))     # it comes back all around
    whole, T = 1.7 + long, lambda seconds: seconds / (1.7 + long)
    attack = acted((0, but(R, angry=True)), (T(.27), LOW), (T(.41), but(LOW, size=(1.13, 1.13, .82))), (T(.65), turned(HIGH)), (T(.75), turned(but(HIGH, size=(.95, .95, 1.09)))),
                   (T(.85), turned(but(HIT, blast=.5))), (T(1.02), turned(but(HIT, blast=1.25, shot=(-.45, 0, 0)))), (T(1.03 + long), turned(but(HIT, blast=1.25 + .5 * (long > 0), shot=(-.45 - .2 * (long > 0), 0, 0)))),
                   (T(1.16 + long), turned(but(HIT, blast=.0, shot=(-.80, 0, 0), size=(1.04, 1.04, .95)))),
                   (T(1.39 + long), turned(but(R, angry=True, look=(0, 0, -20)))), (T(1.56 + long), turned(but(R, angry=True))), (1, turned(R)),
                   life=lambda t: dict(at=(.008 * wave_(t, 0, 26) * (T(.27) < t < T(.75)), 0, hover * .5)))

    OUCH = but(R, eyes='pain', mouth=True, size=(.90, .90, 1.08), lean=(-22, 6, 8), look=(-12, 10, 12), at=(.12, 0, .05), arms=((-70, 60, 0), (-70, 60, 0)),
               wings=(35, 0), tail=20.0)
    damage = acted((0, but(R, eyes='pain')), (.12, OUCH), (.30, but(OUCH, lean=(-10, -10, -6), look=(4, -14, -10), at=(.05, 0, 0), size=(1.08, 1.08, .90))),
                   (.46, but(OUCH, lean=(-6, 8, 4), look=(0, 10, 6), mouth=False, at=(.03, 0, 0), size=(1, 1, 1))), (.62, but(R, eyes='shut', look=(6, -8, 0))),
                   (.72, but(R, angry=True, look=(6, 0, -10))), (.88, but(R, angry=True)), (1, R), life=lambda t: dict(at=(0, 0, hover * .5)))

    # Over onto its side, the head away from the board.
    LIES = but(R, spin=(-8, 80, -6), at=(-.42, .05, wide), eyes='pain', look=(6, -10, 0), arms=((-60, 30, 0), (-50, 10, 0)), legs=((10, 0, 10), (16, 0, 14)),
               wings=(14, 10), curl=-10.0, size=(.97, 1.02, 1.03))
    SWAY = but(R, eyes='pain', lean=(-8, 12, 0), look=(4, 14, 0), at=(.02, 0, 0))
    down = acted((0, but(R, eyes='pain')), (.14, OUCH), (.28, SWAY), (.42, but(SWAY, lean=(-8, -14, 0), look=(4, -14, 0))), (.58, but(LIES, spin=(-4, 40, -10), at=(-.10, .03, wide + .12), size=(.96, .96, 1.06))),
                 (.70, but(LIES, size=(.84, 1.08, 1.08))), (.80, but(LIES, at=(-.42, .05, wide + .05), size=(1, 1, 1))), (.90, but(LIES, size=(.92, 1.04, 1.05))), (1, LIES))
    lies = acted((0, LIES), (1, LIES), life=lambda t: dict(size=(.015 * wave_(t, 0, 2), 0, -.015 * wave_(t, 0, 2)), look=(0, 7 * wave_(t), 5 * wave_(t, .25)),
                                                         legs=((9 * max(0, wave_(t, .1, 2)), 0, 0), (7 * max(0, wave_(t, .4, 2)), 0, 0)), tail=8 * wave_(t)))
    get_up = acted((0, LIES), (.22, but(LIES, eyes='shut', look=(24, 0, 0), size=(.90, 1.05, 1.06))), (.48, but(R, eyes='shut', spin=(0, 26, -14), at=(-.10, .02, wide * .5 + bounce), size=(.94, .94, 1.09))),
                   (.62, but(R, eyes='shut', size=(1.10, 1.10, .87))), (.70, but(R, look=(0, 14, 0))), (.76, but(R, look=(0, -14, 0))), (.82, but(R, look=(0, 10, 0), angry=True)),
                   (.92, but(R, angry=True, size=(1.02, 1.02, .98))), (1, R))

    # Beaten: it jumps with fright, turns around, and runs for its life.
    FRIGHT = but(R, eyes='open', mouth=True, spin=(0, 0, 0), size=(.88, .88, 1.16), at=(0, 0, bounce), arms=((-140, 20, 0), (-140, 20, 0)), wings=(50, 0), legs=((30, 0, 0), (30, 0, 0)))
    AWAY = but(R, mouth=True, spin=(0, 0, 78), lean=(16, 0, 0), arms=((-120, 20, 0), (-120, 20, 0)), wings=(20, 0), curl=-20.0)

    def run(t):
        k = smooth(.48, .56, t)
        step = wave_(t, 0, 12)
        return dict(at=(0, 0, k * (.06 * abs(step) + hover)), legs=((40 * k * max(0, step), 0, 0), (40 * k * max(0, -step), 0, 0)), lean=(0, 6 * k * step, 0),
                    arms=((20 * k * step, 0, 0), (-20 * k * step, 0, 0)), wings=(k * 30 * step, 0))
    flee = acted((0, but(R, eyes='pain')), (.10, OUCH), (.20, but(SWAY, eyes='pain')), (.27, but(R, size=(1.10, 1.10, .86))), (.34, FRIGHT), (.42, but(R, mouth=True, size=(1.10, 1.10, .86), spin=(0, 0, 30))),
                 (.50, AWAY), (.60, but(AWAY, at=(.25, 0, 0))), (.94, but(AWAY, at=(2.4, 0, 0))), (.95, but(AWAY, at=(2.4, 0, 0), size=(.01,) * 3)), (1, but(AWAY, at=(2.4, 0, 0), size=(.01,) * 3)), life=run)
    gone = acted((0, but(R, size=(.01,) * 3)), (1, but(R, size=(.01,) * 3)))
    NOD = but(R, eyes='shut', look=(14, 6, 0), lean=(5, 0, 0))
    DROP = but(R, eyes='shut', look=(26, 10, 0), lean=(8, 0, 0), size=(1.03, 1.03, .97))
    doze = acted((0, R), (.08, NOD), (.22, DROP), (.30, NOD), (.44, DROP), (.52, NOD), (.64, DROP), (.68, but(R, look=(-8, 0, -20))), (.76, but(R, look=(0, 0, -20))),
                 *blink(but(R, look=(0, 0, -20)), .80), (.90, R), (1, R), life=life(4, 1.5))
    HIDES = but(R, eyes='shut', wings=(-30, -50), size=(.92, .92, 1.06), spin=(0, 0, 346), at=(0, 0, .08))
    fade = acted((0, R), (.2, but(R, wings=(30, 10), size=(1.05, 1.05, .95))), (.75, HIDES), (.85, but(HIDES, eyes='open')), (1, but(R, spin=(0, 0, 346))))
    more = dict(fade=(fade, 1.2)) if fades else {}
    return dict(more, idle=(doze if sleepy else idle, 9.0), other=(other, 6.0), attack=(attack, whole), damage=(damage, 1.1), down=(down, 1.5), lies=(lies, 2.6), get_up=(get_up, 1.3),
                flee=(flee, 2.4), gone=(gone, .5))
