"""What the cats do in the places of the island, at the fire, at the stands, at the grill and on the dance stage:
`blender -b -P jobs.py` writes the motions, which all cats share, and `-- NAME ...` pictures of these."""
import os
import sys
import tempfile

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from cat import CATS, TARGET, cat  # noqa: E402
from kit import *  # noqa: E402,F403
from moves import BONES, GROWING, JUMPING  # noqa: E402
from partner import *  # noqa: E402,F403

BEAT = .6                                                              # seconds; all music of the island keeps it
HAPPY = dict(eyes='happy', mouth=True)
paws = lambda right, left=None: dict(paw_R=right, **({'paw_L': left} if left else {}))
flip = lambda p: ((-p[0][0], *p[0][1:]), (p[1][0], -p[1][1], -p[1][2]))  # the same for the other side
pair = lambda p: dict(paw_R=p, paw_L=flip(p))


def other(pose):
    """The pose as a mirror shows it."""
    out = dict(pose)
    for a in ('paw', 'foot'):
        out[f'{a}_L'], out[f'{a}_R'] = flip(pose[f'{a}_R']), flip(pose[f'{a}_L'])
    turn = lambda v: (v[0], -v[1], -v[2])
    out['hips'] = ((-pose['hips'][0][0], *pose['hips'][0][1:]), turn(pose['hips'][1]))
    out['chest'], out['gaze'] = turn(pose['chest']), turn(pose['gaze'])
    out['neck'] = (-pose['neck'][0], *pose['neck'][1:])
    out['tail'] = tuple((-around, up) for around, up in pose['tail'])
    out['turn'], out['at'] = -pose['turn'], (-pose['at'][0], *pose['at'][1:])
    return out


def row(*poses, life=None):
    """The poses one after the other, each for as long as the others, and then the first one again."""
    return acted(*[(i / len(poses), pose) for i, pose in enumerate(poses)], (1, poses[0]), life=life)


def sway_of_tail(t, much=9, times=1):
    return dict(tail=tuple((much * (.5 + .5 * i) * wave_(t, .1 * i, times), 0) for i in range(4)))


# ---- at the fire

LEAP = but(UP, paw_L=((.10, -.24, .40), (-70, 0, 0)), paw_R=((-.10, -.24, .40), (-70, 0, 0)), size=(.97, .97, 1.05))
hop_up = acted((0, DOWN), (.18, but(DOWN, size=(1.08, 1.08, .86))), (.48, but(LEAP, lift=.34)), (.74, but(DOWN, size=(1.07, 1.07, .90))), (1, SIT))
hop_down = acted((0, SIT), (.22, but(DOWN, size=(1.07, 1.07, .88))), (.52, but(LEAP, lift=.26, eyes='happy')), (.80, but(DOWN, size=(1.06, 1.06, .90))), (1, SIT))

PALMS = but(SIT, gaze=(10, 0, 0), **pair(((.00, -.24, .27), (-72, 0, 8))))
RUBS = but(PALMS, **pair(((.05, -.25, .30), (-60, 0, 30))), eyes='happy')
ASIDE = but(PALMS, gaze=(2, 8, 34), neck=(.015, -.03, -.085))
warm = acted((0, PALMS), (.10, but(PALMS, gaze=(12, 4, 4))), (.16, RUBS), (.19, but(RUBS, **pair(((.05, -.22, .31), (-60, 0, 22))))), (.22, RUBS),
             (.25, but(RUBS, **pair(((.05, -.22, .31), (-60, 0, 22))))), (.29, PALMS), (.36, ASIDE), *eyes_shut(ASIDE, .42), (.50, but(ASIDE, mouth=True)), (.53, ASIDE),
             (.60, PALMS), *eyes_shut(PALMS, .66), (.72, other(ASIDE)), (.80, but(other(ASIDE), eyes='happy')), (.88, but(SIT, gaze=(8, 0, 0))), (1, PALMS),
             life=lambda t: breath(t, 4))

FULL = but(UP, hips=((0, .02, -.02), (-66, 0, 0)), gaze=(-6, 0, 0), eyes='happy', paw_L=((.06, -.05, .26), (-50, 0, 30)), paw_R=((.07, -.13, .33), (-60, 0, 30)))
PAT = but(FULL, paw_R=((.05, -.20, .36), (-60, 0, 20)), size=(1.02, 1.02, .98))
content = acted((0, SIT), (.18, FULL), (.28, PAT), (.36, FULL), (.44, PAT), (.52, FULL), (.60, PAT), (.74, but(FULL, gaze=(-14, 8, 6), mouth=True)), (.86, but(FULL, gaze=(-8, -6, -4))), (1, SIT))

LEGS = [((.045, -.20, .03), (-20, 0, 14)), ((.045, -.06, .0), (16, 0, 14))]
swung = lambda k, **more: but(SIT, hips=((0, -.05, -.075), (-46 + 10 * k, 0, 0)), gaze=(-4 - 6 * k, 0, 0), eyes='happy', foot_L=LEGS[k], foot_R=flip(LEGS[k]), **pair(((-.10, -.06, .34), (-60, 0, 0))), **more)
swings = row(swung(0, mouth=True), swung(1), life=lambda t: sway_of_tail(t, 12))


# ---- at the stands

ASKS = but(UP, gaze=(-6, 0, 0), hips=((0, -.06, .01), (-58, 0, 0)), paw_R=((-.10, -.30, .36), (-70, 0, 15)), paw_L=((.04, -.18, .24), (-50, 0, 10)))
SHOWS_BIG = but(ASKS, **pair(((-.16, -.22, .42), (-70, 0, 22))), gaze=(-8, 6, 0))
NODS = but(ASKS, gaze=(12, 0, 0), eyes='happy')


def spoken(letters, *poses):
    keys = []
    for i, sound in enumerate(letters):
        t = i / len(letters)
        now = {k: at(poses, t, k) for k in SIT}
        keys.append((t, but(now, mouth=sound == '1', gaze=added(now['gaze'], (2.5 if sound == '1' else -1.5, 0, 0)))))
    return acted(*keys, (1, poses[-1][1]), life=breath)


asks = spoken('1101101000001000', (0, SIT), (.12, ASKS), (.28, SHOWS_BIG), (.44, ASKS), (.56, but(ASKS, gaze=(-8, 10, 0))), (.70, NODS), (.78, ASKS), (.86, NODS), (1, SIT))
POINTS = but(ASKS, paw_R=((-.26, -.16, .46), (-80, 0, 40)), gaze=(-4, -6, -22))
answers = spoken('0000000110110110', (0, SIT), (.14, but(ASKS, gaze=(-4, 9, 0))), (.30, NODS), (.40, ASKS), (.55, POINTS), (.70, POINTS), (.82, but(SHOWS_BIG, eyes='happy')), (1, SIT))

REACH = but(DOWN, hips=((0, -.12, -.08), (-32, 0, 0)), gaze=(26, 0, 0), neck=(0, -.04, -.10), paw_R=((.02, -.30, .02), (10, 0, 0)), paw_L=((.03, -.16, .05), (-20, 0, 0)))
LOOKS = but(UP, gaze=(6, -6, -8), paw_R=((.0, -.30, .34), (-14, 0, 0)), eyes='happy')
picks = acted((0, UP), (.16, REACH), (.24, but(REACH, paw_R=((-.03, -.34, .04), (10, 0, 0)))), (.36, but(REACH, paw_R=((.02, -.26, .12), (0, 0, 0)))), (.48, LOOKS),
              (.60, but(REACH, gaze=(26, 0, 14), paw_R=((.08, -.30, .02), (10, 0, 0)))), (.72, but(REACH, gaze=(20, 0, 8), paw_R=((.04, -.24, .14), (0, 0, 0)))), (.86, LOOKS), (1, LOOKS))
HOLDS = but(UP, gaze=(16, 0, -4), paw_R=((.02, -.30, .30), (-10, 0, 0)), paw_L=((.02, -.34, .34), (-70, 0, -20)))
ROUND_IT = [but(HOLDS, paw_L=((.02 + .07 * math.cos(a), -.34 + .05 * math.sin(a), .33 + .06 * math.sin(a)), (-70, 0, -20))) for a in np.linspace(0, 4 * math.tau, 17)]
binds = acted((0, UP), (.12, REACH), (.22, but(REACH, paw_R=((.04, -.24, .14), (0, 0, 0)))), *[(.32 + .40 * i / 16, pose) for i, pose in enumerate(ROUND_IT)],
              (.78, but(HOLDS, paw_L=((.16, -.30, .42), (-70, 0, -20)))), (.88, but(LOOKS, gaze=(2, 8, -8))), (1, LOOKS))

OFFERS = but(UP, hips=((0, -.12, -.01), (-50, 0, 0)), gaze=(4, 0, 0), eyes='happy', paw_R=((.05, -.42, .32), (-6, 0, 0)), paw_L=((-.02, -.36, .28), (-60, 0, -10)))
gives = acted((0, LOOKS), (.22, but(LOOKS, gaze=(0, 0, 0))), (.46, OFFERS), (.80, but(OFFERS, gaze=(12, 0, 0))), (1, OFFERS))
WISHES = but(UP, **HAPPY, gaze=(-4, 0, 0), **pair(((.0, -.30, .34), (-60, 0, 0))))
takes = acted((0, SIT), (.20, but(WISHES, lift=.05)), (.34, WISHES), (.48, but(WISHES, lift=.05)), (.62, but(WISHES, **pair(((.03, -.42, .32), (-40, 0, 0))))), (1, but(WISHES, **pair(((.04, -.38, .32), (-20, 0, 0))))))


def carry(t):
    """On two legs, with something held high."""
    s, bob = wave_(t), wave_(t, .1, 2)
    step = lambda lag: ((0, -.05 + .11 * wave_(t, lag), .07 * max(0, wave_(t, lag + .25))), (18 * wave_(t, lag + .2), 0, 0))
    pose = but(UP, hips=((.02 * s, -.06, .02 + .012 * bob), (-60, 0, 5 * s)), gaze=(-2 + 2 * bob, 4 * s, 0), eyes='happy', foot_L=step(0), foot_R=step(.5),
               paw_R=((.0, -.28, .34 + .01 * bob), (-8, 0, 0)), paw_L=((.06, -.14 - .07 * s, .24), (-50, 0, 0)),
               tail=tuple((14 * (i + 1) * .5 * wave_(t, .1 * i), up) for i, (_, up) in enumerate(UP['tail'])))
    return posture(pose['hips'], pose['chest'], pose['gaze'], pose['neck'], pose['tail'], pose['ears'], {p: pose[p] for p in PAWS}, pose['eyes'], pose['mouth'], 0)


SNIFFS = but(LOOKS, gaze=(16, -8, -10), eyes='asleep', paw_R=((.03, -.30, .42), (-4, 0, 0)))
admires = acted((0, LOOKS), (.25, SNIFFS), (.40, SNIFFS), (.55, but(LOOKS, gaze=(-8, 10, 8))), (.80, but(LOOKS, gaze=(0, -6, 14), eyes='open')), (1, LOOKS), life=breath)

TENDS = but(REACH, gaze=(22, 6, 12), eyes='happy')
tends = acted((0, UP), (.08, TENDS), (.14, but(TENDS, paw_R=((.05, -.28, .08), (0, 0, 0)))), (.20, TENDS), (.26, but(TENDS, gaze=(22, -6, -12), paw_L=((-.02, -.30, .05), (0, 0, 0)))), (.34, TENDS),
              (.42, UP), (.50, but(UP, gaze=(-8, 0, 26))), *eyes_shut(but(UP, gaze=(-8, 0, 26)), .56), (.66, but(UP, gaze=(-4, -8, -24), eyes='happy')), (.78, but(ASKS, eyes='happy')), (.88, UP), (1, UP), life=lambda t: breath(t, 4))


# ---- at the grill: the spit is turned at its handle, and what hangs on it goes onto a stick

CRANK = but(SIT, gaze=(12, 0, 6), eyes='open', paw_L=((.0, -.14, .16), (-50, 0, 0)))
cranked = lambda a, **more: but(CRANK, paw_R=((-.02 - .055 * math.cos(a), -.30, .26 + .055 * math.sin(a)), (-50, 0, 10)), **more)
GRILLED = 9.0                                                          # seconds, of which the first half is work
turned = [(.52 * i / 36, cranked(math.tau * i / 6, **(dict(gaze=(4, 8, 20)) if 12 < i < 17 else dict(gaze=(16, -4, 0)) if i > 26 else {}))) for i in range(37)]
TOAST = but(UP, **HAPPY, gaze=(-14, -8, -6), paw_R=((-.16, -.12, .66), (-6, 0, 0)), paw_L=((.20, -.10, .52), (-80, 0, -20)))
BITE = but(SIT, gaze=(4, 0, -8), eyes='happy', mouth=True, paw_R=((.02, -.33, .36), (-4, 18, 0)))
CHEWS = but(BITE, mouth=False, eyes='asleep', gaze=(-2, 5, -4), paw_R=((-.02, -.28, .26), (-4, 0, 0)))
eaten = [(.66 + .11 * i + dt, pose) for i in range(3) for dt, pose in ((0, BITE), (.028, but(BITE, mouth=False)), (.05, CHEWS), (.08, but(CHEWS, gaze=(0, -5, 4))))]
grills = acted(*turned, (.56, but(SIT, paw_R=((.0, -.30, .24), (-8, 0, 0)))), (.60, TOAST), (.64, TOAST), *eaten, (1, but(SIT, eyes='happy')))
PUFF = but(SIT, gaze=(-8, 12, 24), ears=(30, 30), eyes='asleep', brows=16.0, paw_L=((-.02, -.28, .52), (-80, 0, -10)), paw_R=((-.10, -.30, .26), (-8, 0, 0)))
burns = acted(*turned, (.56, but(SIT, ears=(26, 26), gaze=(-6, 0, 0), paw_R=((.0, -.30, .24), (-8, 0, 0)))), (.61, PUFF), (.645, but(PUFF, paw_L=((.08, -.28, .50), (-80, 0, -10)))), (.68, PUFF),
              (.715, but(PUFF, paw_L=((.08, -.28, .50), (-80, 0, -10)))), (.77, but(SAD, gaze=(16, 0, -8), paw_R=((.0, -.30, .26), (-8, 0, 0)))), (.83, but(BITE, eyes='asleep', brows=14.0)),
              (.86, but(CHEWS, brows=18.0, drop=1.0)), (.93, but(CHEWS, brows=18.0, drop=1.0, fall=1.4, gaze=(6, -10, 4))), (.935, but(CHEWS, brows=10.0, gaze=(6, -8, 4))), (1, SIT))


# ---- on the dance stage

CLAP_WIDE, CLAP = but(APART, gaze=(-4, 0, 0)), but(TOGETHER, gaze=(2, 0, 0))
claps = row(CLAP_WIDE, CLAP, but(CLAP_WIDE, gaze=(-4, 8, 0)), CLAP, life=lambda t: sway_of_tail(t, 8))

STEP = but(UP, **HAPPY, hips=((.05, -.06, .02), (-58, 0, 12)), gaze=(-4, 10, 8), paw_L=((.20, -.16, .60), (-80, 0, -20)), paw_R=((-.04, -.24, .26), (-55, 0, 0)), foot_R=((-.05, -.12, .07), (30, 0, -10)))
BOUNCE = but(DOWN, **HAPPY, **pair(((-.02, -.22, .28), (-55, 0, 0))))
dances = row(BOUNCE, STEP, BOUNCE, other(STEP), BOUNCE, but(JOY, turn=0.0, lift=.10), but(BOUNCE, size=(1.06, 1.06, .90)), other(STEP))
whirls = acted((0, BOUNCE), (.12, STEP), (.25, BOUNCE), (.37, but(JOY, lift=.08, turn=90.0)), (.50, but(JOY, lift=.10, turn=180.0)), (.62, but(JOY, lift=.08, turn=270.0)), (.75, but(BOUNCE, turn=360.0)),
               (.87, but(other(STEP), turn=360.0)), (1, but(BOUNCE, turn=360.0)))

# Side by side with somebody: the near paw holds the other's, the far one is free.
HOLD = ((.30, -.12, .42), (-70, 0, -40))
ARM = but(UP, **HAPPY, paw_L=HOLD, paw_R=((-.02, -.22, .30), (-55, 0, 0)), hips=((.04, -.06, .0), (-58, 0, 8)), gaze=(-4, 6, 24))
KICK = but(ARM, foot_R=((-.02, -.26, .12), (40, 0, -10)), hips=((.04, -.02, .02), (-62, 0, 8)), paw_R=((-.22, -.12, .58), (-80, 0, 20)))
AWAY_FROM = but(ARM, hips=((-.06, -.06, .0), (-58, 0, -10)), gaze=(-4, -8, -16), paw_R=((-.28, -.12, .46), (-70, 0, 40)), foot_L=((.03, -.10, .05), (24, 0, 8)))
right = row(but(ARM, size=(1.04, 1.04, .94)), KICK, but(ARM, size=(1.04, 1.04, .94)), AWAY_FROM, but(ARM, size=(1.04, 1.04, .94)), KICK, but(ARM, lift=.08), AWAY_FROM)
left = row(*[other(p) for p in (but(ARM, size=(1.04, 1.04, .94)), KICK, but(ARM, size=(1.04, 1.04, .94)), AWAY_FROM, but(ARM, size=(1.04, 1.04, .94)), KICK, but(ARM, lift=.08), AWAY_FROM)])

# The one who leads
idle_dancer = row(BOUNCE, but(CLAP_WIDE, hips=((.04, -.06, .02), (-58, 0, 8))), but(CLAP, size=(1.03, 1.03, .95)), but(CLAP_WIDE, hips=((-.04, -.06, .02), (-58, 0, -8))))
LOW = but(UP, hips=((0, -.02, -.02), (-34, 0, 0)), gaze=(34, 0, 0), neck=(0, -.06, -.10), eyes='happy', paw_R=((.07, -.26, .22), (-50, 0, 40)), paw_L=((.28, .04, .30), (-40, 0, -50)))
bows = acted((0, BOUNCE), (.22, but(JOY, gaze=(-8, 0, 0))), (.48, LOW), (.68, LOW), (.86, but(UP, eyes='happy')), (1, BOUNCE))
SPLIT = but(JOY, foot_L=((.16, -.10, .14), (20, 0, 40)), foot_R=((-.16, -.10, .14), (20, 0, -40)), lift=.30)
leads = acted((0, BOUNCE), (.08, STEP), (.16, BOUNCE), (.24, other(STEP)), (.32, but(BOUNCE, size=(1.08, 1.08, .86))), (.42, SPLIT), (.50, but(BOUNCE, size=(1.10, 1.10, .85))),
              (.58, but(JOY, turn=120.0, lift=.04)), (.66, but(STEP, turn=240.0)), (.74, but(BOUNCE, turn=360.0)), (.82, but(STEP, turn=360.0)), (.90, but(other(STEP), turn=360.0)), (1, but(BOUNCE, turn=360.0)))
confers = acted((0, UP), (.14, but(ASKS, turn=120.0, gaze=(0, 0, 0))), (.34, but(POINTS, turn=150.0, mouth=True)), (.44, but(NODS, turn=150.0)), (.56, but(other(POINTS), turn=190.0, mouth=True)), (.66, but(NODS, turn=190.0)),
                (.80, but(JOY, turn=190.0, lift=.06)), (1, but(UP, turn=360.0)))


def band(hold, strokes, nod=6.0):
    """How one of the band plays, waits and nods, from how it holds its instrument and what its paws do on each half beat."""
    base = but(UP, **hold)
    lean = (1, 0, -1, 0)
    moved = lambda i: dict(eyes='happy', size=(1.02, 1.02, .97) if i % 2 == 0 else (1, 1, 1), hips=((.025 * lean[i % 4], -.06, .01), (-58, 0, 5 * lean[i % 4])),
                           gaze=added(base['gaze'], (nod if i % 2 == 0 else -nod / 2, 5 * lean[i % 4], 0)))
    plays = [but(base, **{**moved(i), **stroke}) for i, stroke in enumerate(strokes)]
    waits = acted((0, base), (.20, but(base, gaze=added(base['gaze'], (2, 6, 20)))), *eyes_shut(but(base, gaze=added(base['gaze'], (2, 6, 20))), .30), (.48, base),
                  (.66, but(base, gaze=added(base['gaze'], (4, -6, -16)))), (.84, but(base, eyes='happy')), (1, base), life=lambda t: breath(t, 3))
    nods = row(but(base, gaze=added(base['gaze'], (12, 0, 0)), eyes='happy'), but(base, gaze=added(base['gaze'], (-4, 4, 6)), eyes='happy'))
    return dict(play=(row(*plays), len(strokes) * BEAT / 2), wait=(waits, 6.0), nod=(nods, BEAT * 2))


down_up = lambda a, b: [dict(a), dict(b)] * 4
HORN = dict(gaze=(-10, 0, 0), **pair(((.035, -.36, .38), (-70, 0, 10))))
DRUM = dict(hips=((0, .02, -.02), (-62, 0, 0)), gaze=(6, 0, 0), **pair(((.0, -.27, .30), (-30, 0, 0))))
hit, lift_ = ((.0, -.27, .27), (-20, 0, 0)), ((-.04, -.24, .46), (-60, 0, 10))
STRINGS = dict(gaze=(8, 0, 14), paw_L=((.17, -.20, .36), (-60, 0, -40)), paw_R=((.05, -.30, .22), (-60, 0, 30)))
SHAKERS = dict(gaze=(-4, 0, 0), **pair(((-.06, -.24, .40), (-10, 0, 0))))
BASS = dict(hips=((.05, -.02, .0), (-60, 0, -8)), gaze=(0, 8, 0), paw_L=((.0, -.32, .52), (-70, 0, -10)), paw_R=((-.02, -.38, .22), (-60, 0, 20)))
BAND = dict(
    horn=band(HORN, [dict(HORN, gaze=(-18 if i % 4 < 2 else -6, 0, 12 - 24 * (i > 3))) for i in range(8)], 4),
    jembe=band(DRUM, [dict(paw_R=lift_, paw_L=flip(hit)), dict(paw_R=hit, paw_L=flip(lift_))] * 4),
    ukulele=band(STRINGS, down_up(dict(paw_R=((.05, -.30, .17), (-60, 0, 30))), dict(paw_R=((.03, -.30, .27), (-60, 0, 30))))),
    maracas=band(SHAKERS, [dict(paw_R=((-.10, -.24, .52), (-14, 0, 0)), paw_L=flip(((-.04, -.26, .34), (-4, 0, 0)))), dict(paw_L=flip(((-.10, -.24, .52), (-14, 0, 0))), paw_R=((-.04, -.26, .34), (-4, 0, 0)))] * 4),
    doublebass=band(BASS, [dict(paw_R=((-.02 + (.05 if i % 2 else -.05), -.38, .22), (-60, 0, 20)), paw_L=((.0, -.32, .52 - .08 * (i % 4 > 1)), (-70, 0, -10))) for i in range(8)], 5))

JOBS = dict(hop_up=(hop_up, .9), hop_down=(hop_down, .9), warm=(warm, 11.0), content=(content, 2.8), swings=(swings, 2.2), asks=(asks, 3.4), answers=(answers, 3.4), picks=(picks, 2.0), binds=(binds, 2.0),
            gives=(gives, 1.5), takes=(takes, 1.5), carry=(carry, .9), admires=(admires, 4.0), tends=(tends, 9.0), grills=(grills, GRILLED), burns=(burns, GRILLED), claps=(claps, BEAT * 2),
            dances=(dances, BEAT * 4), whirls=(whirls, BEAT * 6), right=(right, BEAT * 4), left=(left, BEAT * 4),
            dancer_wait=(idle_dancer, BEAT * 4), dancer_bow=(bows, BEAT * 4), dancer_action=(leads, BEAT * 8), dancer_meeting=(confers, BEAT * 8),
            **{f'{name}_{what}': motion for name, parts in BAND.items() for what, motion in parts.items()})


def pictures(names):
    """Six moments of each, in a row."""
    for line, name in enumerate(names):
        clear()
        body, rig = cat(**CATS['amber']), skeleton('cat', BONES)
        made = build(body, 'Cat', rig)
        act(rig, name, JOBS[name][1], JOBS[name][0], 2, GROWING, JUMPING)
        stills = [frozen(made, name, (i + .5) / 6, (1.15 * (i - 2.5), 0, 0), -25) for i in range(6)]
        bpy.data.objects.remove(made)
        preview(os.path.join(tempfile.gettempdir(), f'{name}.png'), (0, 0, .6), 7.0, 24, 0, (1260, 260), 6, flat=True)
        assert stills


if __name__ == '__main__':
    if '--' in sys.argv:
        pictures(sys.argv[sys.argv.index('--') + 1:])
    else:
        clear()
        rig = skeleton('cat', BONES)
        for action, (pose, seconds) in JOBS.items():
            act(rig, action, seconds, pose, 1 if seconds < 2 else 2, GROWING, JUMPING)
        export([rig], os.path.join(TARGET, 'CatJobs.glb'))
