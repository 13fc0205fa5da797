"""What the cats of the island do all day, and their tools: `blender -b -P living.py` writes both, and `-- look.png`
shows them."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from trades import *  # noqa: E402,F403
from talking import TO, SHOWS, WONDERS, OPEN  # noqa: E402
from wardrobe import write  # noqa: E402


def gripped(shape, turn, side='R'):
    """As it looks in a paw that is turned like this, with the grip in the middle."""
    shape = shade(shape, ground=None, reach=.12)
    shape.v = np.array(shape.v) @ np.array(Euler([math.radians(a) for a in turn]).to_matrix())
    return shape.move(-.105 if side == 'R' else .105, -.11, .05).bone(f'paw_{side}')


# ---- Watering: the can hangs on the left paw, and the spout sinks

CARRIED = (-70, 0, 0)
CAN = but(UP, hips=((0, -.08, .0), (-50, 0, 0)), gaze=(16, 0, 0), eyes='calm', paw_L=((-.02, -.34, .34), CARRIED), paw_R=((.10, -.30, .30), (-70, 0, 10)))
POUR = but(CAN, paw_L=((-.02, -.38, .38), (-32, 0, 0)), gaze=(20, 4, 6), eyes='happy')
waters = acted((0, CAN), (.10, POUR), (.26, but(POUR, hips=((.03, -.09, -.01), (-48, 0, 14)), gaze=(20, 4, 20))), (.44, but(POUR, hips=((-.03, -.09, -.01), (-48, 0, -14)), gaze=(20, -4, -16))),
               (.58, POUR), (.68, CAN), (.78, but(CAN, gaze=(-4, 8, 14), eyes='happy')), (.90, but(CAN, gaze=(-4, -8, -10), eyes='happy')), (1, CAN),
               life=lambda t: dict(paw_L=((0, 0, .006 * wave_(t, 0, 9)), (2.5 * wave_(t, 0, 9), 0, 0))))


def can():
    body = spin(((0, -.10), (.085, -.10), (.10, -.08), (.095, .05), (.085, .055), (.08, .04), (0, .03)), '#6fb7d8', 16)
    body.paint(lambda x, y, z: 'white' if -.045 < z < -.02 else None, crisp=True)
    spout = tube([(0, -.08, -.05), (0, -.17, .0), (0, -.25, .075)], [.026, .020, .016], '#5aa3c5', 8, 8)
    rose = ball((.036, .018, .036), (0, -.262, .085), '#4f93b4', 10, 6)
    grip = tube([(0, -.055, .05), (0, -.04, .125), (0, .05, .125), (0, .085, .03)], .014, '#4f93b4', 7, 10)
    return gripped(join(body, spout, rose, grip).scale(1.25).move(0, -.03, -.11), CARRIED, 'L')


# ---- Sweeping, from side to side, and a look at what has been done

SWEEPING = (-40, 0, 0)
BROOM = but(UP, hips=((0, -.08, -.01), (-48, 0, 0)), gaze=(18, 0, 0), eyes='calm', paw_R=((.06, -.28, .26), SWEEPING), paw_L=((-.07, -.30, .38), (-60, 0, -10)))
LEFT = but(BROOM, hips=((.03, -.08, -.015), (-48, 0, 16)), paw_R=((.13, -.27, .25), (-40, 0, 26)), paw_L=((-.0, -.30, .38), (-60, 0, 10)), gaze=(18, 0, 18))
RIGHT = but(BROOM, hips=((-.03, -.08, -.015), (-48, 0, -16)), paw_R=((-.01, -.28, .25), (-40, 0, -24)), paw_L=((-.13, -.28, .38), (-60, 0, -26)), gaze=(18, 0, -16))
PROUD_OF = but(BROOM, gaze=(-2, 8, 10), eyes='happy', hips=((0, -.06, .01), (-56, 0, 0)))
sweeps = acted((0, BROOM), (.08, LEFT), (.18, RIGHT), (.28, LEFT), (.38, RIGHT), (.48, LEFT), (.58, RIGHT), (.68, BROOM), (.78, PROUD_OF), (.90, but(PROUD_OF, gaze=(-2, -8, -10))), (1, BROOM))


def broom():
    stick = tube([(0, .02, .40), (0, -.05, .0), (0, -.08, -.17)], .018, 'plank', 7, 6)
    twigs = spin(((0, .0), (.03, -.0), (.055, -.05), (.085, -.16), (.07, -.17), (0, -.16)), 'straw', 12).scale(1, .55, .8).turn(-10).move(0, -.08, -.165)
    twigs.paint(lambda x, y, z: 'red' if z > -.205 else None, crisp=True)
    return gripped(stick + twigs, SWEEPING)


# ---- Hammering on something before it

STRUCK_AT = (-20, 0, 0)
RAISED = but(UP, paw_R=((-.16, -.12, .64), (-125, 0, 0)), paw_L=((.0, -.32, .20), (-50, 0, -10)), gaze=(8, 0, 0), hips=((0, -.06, .02), (-60, 0, -4)), brows=-10.0)
HIT = but(UP, paw_R=((.05, -.38, .24), STRUCK_AT), paw_L=((.0, -.32, .20), (-50, 0, -10)), gaze=(18, 0, 0), hips=((0, -.10, -.03), (-44, 0, 4)), brows=-10.0, size=(1.03, 1.03, .97))
LOOKS_AT = but(HIT, brows=None, gaze=(20, 8, 8), paw_R=((-.02, -.30, .30), (-60, 0, 0)), size=(1, 1, 1))
hammers = acted((0, LOOKS_AT), *[step for k in range(4) for step in ((.08 + .15 * k, RAISED), (.135 + .15 * k, HIT), (.155 + .15 * k, HIT))], (.72, LOOKS_AT), (.82, but(LOOKS_AT, gaze=(20, -8, -8))),
                (.92, but(LOOKS_AT, gaze=(-4, 0, 0), eyes='happy')), (1, LOOKS_AT))


def hammer():
    stick = tube([(0, .06, .0), (0, -.20, .0)], .018, 'plank', 7, 4)
    head = tube([(0, -.20, .075), (0, -.20, -.085)], [.048, .052], '#8b94a8', 10, 4, tips=False) + ball((.05, .05, .012), (0, -.20, -.088), '#aab3c4', 10, 4) + ball((.046, .046, .012), (0, -.20, .078), '#aab3c4', 10, 4)
    return gripped(stick + head, STRUCK_AT)


# ---- Reading: line by line, a page, and a thought

HOLDS = (-50, 0, 0)
BOOK = but(SIT, paw_L=((-.005, -.26, .20), HOLDS), paw_R=((.005, -.26, .20), HOLDS), gaze=(20, 0, 0))
line = lambda a, b: [(a, but(BOOK, gaze=(18, 0, 10))), (b, but(BOOK, gaze=(21, 0, -10)))]
reads = acted((0, BOOK), *line(.06, .18), *line(.21, .33), *line(.36, .48), (.53, but(BOOK, paw_L=((-.09, -.32, .25), (-60, 0, -30)))), (.59, BOOK), *line(.62, .72),
              (.80, but(BOOK, gaze=(-8, 8, 12), eyes='happy')), (.92, but(BOOK, gaze=(-8, 4, 8), eyes='happy')), (1, BOOK), life=breath)


def book():
    leaf = lambda side: block(.15, .022, .19, 'white', .008).turn(0, 0, 14 * side).move(.076 * side, -.004, 0)
    cover = lambda side: block(.165, .016, .205, 'red', .008).turn(0, 0, 14 * side).move(.080 * side, -.024, 0)
    return gripped(join(leaf(1), leaf(-1), cover(1), cover(-1)).turn(24).move(.105, -.07, .03), HOLDS)


# ---- A talk: what one does in the first half is what the other does in the second one. Now and then both are silent.

TALK = 44                                              # seconds
HEARS, AWAY = but(TO, gaze=(-2, -8, 16)), but(TO, gaze=(-4, 4, -16), eyes='calm')
tells = lambda a, b: [(a, TO), (a + .25 * (b - a), SHOWS), (a + .5 * (b - a), WONDERS), (a + .8 * (b - a), but(SHOWS, eyes='happy')), (b, TO)]
nods = lambda a, b: [(a + .2 * (b - a), HEARS), (a + .35 * (b - a), but(HEARS, gaze=(8, -8, 16))), (a + .5 * (b - a), HEARS), (a + .8 * (b - a), but(HEARS, ears=(-14, -14), gaze=(-8, 8, 16)))]
story = [*tells(0, 5), *nods(5, 8.5), *tells(8.7, 11), (12, AWAY), (14, but(AWAY, gaze=(-12, -6, -24))), (16, but(AWAY, gaze=(4, 0, -8), eyes='asleep')), (17, AWAY), *nods(18, 22),
         *nods(22.5, 27), *tells(27.2, 30.5), (31, HEARS), (32, but(HEARS, eyes='happy', gaze=(-10, 0, 12))), (33.4, but(TO, gaze=(18, 0, -6), eyes='calm')), (36, but(TO, gaze=(14, 8, -20), eyes='calm')),
         (38.5, but(AWAY, ears=(-14, 8))), *tells(40, 43.8), (44, TO)]
TELLS = (0, 5), (8.7, 11), (27.2, 30.5), (40, 43.8)


def chats(t):
    now = acted(*[(second / TALK, pose) for second, pose in story], life=lambda t: breath(t, 9), lag=.2)(t)
    opens = any(a < t * TALK < b for a, b in TELLS) and OPEN[int(t * TALK * len(OPEN) / 4.8) % len(OPEN)] == '1'
    now['mouth'] = ((0, -.088, 0), (0, 0, 0)) if opens else ((0, 0, 0), (0, 0, 0))
    return now


replies = lambda t: chats((t + .5) % 1)

# ---- In the water: the head up, and all paws under it

SWIM = but(SIT, hips=((0, .02, -.04), (-8, 0, 0)), chest=(-6, 0, 0), gaze=(-6, 0, 0), neck=(0, -.02, .0), eyes='open', tail=((0, 10), (0, 16), (0, 20), (0, 24)))
swims = acted((0, SWIM), (1, SWIM), life=lambda t: dict(
    paw_L=((0, -.10 * wave_(t, 0, 2), .10 + .05 * wave_(t, .25, 2)), (0, 0, 0)), paw_R=((0, .10 * wave_(t, 0, 2), .10 - .05 * wave_(t, .25, 2)), (0, 0, 0)),
    foot_L=((0, .09 * wave_(t, 0, 2), .04), (0, 0, 0)), foot_R=((0, -.09 * wave_(t, 0, 2), .04), (0, 0, 0)), hips=((0, 0, .012 * wave_(t, 0, 2)), (0, 4 * wave_(t), 0)),
    tail=tuple((9 * (i + 1) * wave_(t, .1 * i), 0) for i in range(4))))

# ---- Something is after it: once around, on all paws


def panics(t):
    around, step = math.tau * t + math.pi, t * 8 % 1
    pose = walk(step)
    pose['root'] = ((.55 * math.cos(around) + .55, .55 * math.sin(around), .03 * abs(wave_(step))), (0, 0, math.degrees(around) + 180), (1, 1, 1))
    pose['mouth'] = ((0, -.088, 0), (0, 0, 0))
    pose['brow_L'], pose['brow_R'] = ((0, -.07, 0), (0, 16, 0)), ((0, -.07, 0), (0, -16, 0))
    pose['ear_L'], pose['ear_R'] = ((0, 0, 0), (-14, -24, 0)), ((0, 0, 0), (-14, 24, 0))
    pose['drop'] = ((0, 0, -.06 * (t * 4 % 1)), (0, 0, 0), (1, 1, 1))
    return pose


LIVING = dict(waters=(waters, 6.4), sweeps=(sweeps, 5.2), hammers=(hammers, 4.4), reads=(reads, 9.0), chats=(chats, TALK), replies=(replies, TALK), swims=(swims, 1.5), panics=(panics, 2.6))
TOOLS = dict(hand_0116=can, hand_0061=broom, hand_0062=hammer, hand_0063=book)
USED = dict(waters=can, sweeps=broom, hammers=hammer, reads=book)


def see(path):
    kit.FINE = .8
    shape = cats.cat(**cats.CATS['amber'])
    for row, (name, (pose, _)) in enumerate(LIVING.items()):
        for column, t in enumerate((0, .10, .2, .33, .5, .62, .8)):
            rig = skeleton(f'{name}{column}', BONES)
            act(rig, f'{name}{column}', 1, lambda _, t=t: pose(t), 30, GROWING, JUMPING)
            rig.animation_data.action = bpy.data.actions[f'{name}{column}']
            rig.location = (column * 1.15, 0, -row * 1.25)
            rig.rotation_euler = (0, 0, math.radians(-25))
            build(shape, f'{name}{column}', rig)
            if name in USED:
                build(USED[name](), f'{name}{column}tool', rig)
    bpy.context.scene.frame_set(0)
    preview(path, (3.45, 0, .5 - len(LIVING) * .56), 9.6, 12, 0, (1100, 1240), 8, flat=True)


if __name__ == '__main__':
    clear()
    if '--' in sys.argv:
        see(sys.argv[-1])
    else:
        kit.FINE = .3
        rig = skeleton('cat', BONES)
        for action, (pose, seconds) in LIVING.items():
            act(rig, action, seconds, pose, 1 if seconds < 2 else 2 if seconds < 20 else 4, GROWING, JUMPING)
        export([rig, build(ball((.01, .01, .01)).bone('root'), 'Living', rig)], os.path.join(cats.TARGET, 'CatLife.glb'))
        kit.FINE = 1
        for name, make in TOOLS.items():
            clear()
            write('WearHand' + name[-4:], make())
