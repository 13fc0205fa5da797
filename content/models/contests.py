"""The fairground of the contests, in the last hour of the sun: a place for each, and one ground for all of them.

    blender -b -P contests.py -- ground FAIR.blend            # builds the ground and all that stands on it
    blender -b -P contests.py -- FOLDER FAIR.blend 1 race …   # pictures of a place with who is there: see SHOWS

Beside each picture lies one of its lights alone; picture.sh lays their halo and the sky around it."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
from kit import *  # noqa: E402,F403

# The light of the last hour: warm from low on the left, violet in the shadows
kit.SUN = Vector((-.66, -.56, .50)).normalized()
kit.WARM, kit.COOL, kit.RIM = (1.16, .93, .70), (.70, .60, .76), (1.0, .76, .52)

from cat import CATS, cat, cook_hat, scarf  # noqa: E402
from grove import star  # noqa: E402
from moves import BONES  # noqa: E402
from partner import *  # noqa: E402,F403
from pavilions import cherry, paper_light  # noqa: E402
from ships import bunting  # noqa: E402
from things import *  # noqa: E402,F403
import snoutle  # noqa: E402
from creatures import squirrel  # noqa: E402
from wardrobe import crown, wreath  # noqa: E402

RED, BLUE, BULB = 'red', 'scarf', '#ffeeb0'


def bulb(x, y, z, size=.075, color=BULB):
    return ball((size, size, size * 1.12), (x, y, z), color, 8, 6).glow()


def festoon(a, b, sag=.6, bulbs=9, size=.085):
    """A line of lights between two poles."""
    a, b = np.array(a, float), np.array(b, float)
    at = lambda t: a + (b - a) * t - np.array((0, 0, 4 * sag * t * (1 - t)))
    out = tube([at(t) for t in np.linspace(0, 1, 7)], .018, 'trunk', 4, 14)
    for i in range(bulbs):
        x, y, z = at((i + .5) / bulbs)
        out += cushion(oval(0, 0, .04, .04, 6), .06, 'trunk', .01).move(x, y, z - .07) + bulb(x, y, z - .14, size)
    return out


def pole(x, y, high, color=RED):
    """Striped like sweets."""
    stick = tube([(x, y, 0), (x, y, high / 2), (x, y, high)], .075, 'white', 8, 25)
    stick.bands(8, lambda t: color if int(t * 24) % 3 == 0 else 'cream')
    return stick + ball(.13, (x, y, high + .1), 'yellow', 10, 7)


def tent(radius=1.5, high=3.1, colors=(RED, 'cream'), ears=True):
    """Round, with the ears of a cat."""
    n, wall = 24, high * .42
    out = spin(((radius * .96, 0), (radius, wall * .5), (radius, wall), (radius * 1.12, wall - .02), (radius * 1.13, wall + .07), (radius * .60, high * .66), (radius * .26, high * .86), (.05, high)), 'cream', n)
    out.paint(lambda x, y, z: colors[int((math.atan2(y, x) + math.pi) / math.tau * 16 + .5) % 2], True)
    fringe = [ball((radius * .225, .05, .17), (0, -radius * 1.11, wall - .04), colors[(i + 1) % 2], 8, 5).turn(0, 0, i * 22.5) for i in range(16)]
    door = board(arch(radius * .62, wall * .9), .06, '#7d4a3a').move(0, -radius * .99, 0)
    parts = [out, *fringe, door, tube([(0, 0, high - .1), (0, 0, high + .42)], .03, 'trunk', 5, 2), ball(.07, (0, 0, high + .44), 'yellow', 8, 6)]
    if ears:
        for s in (-1, 1):
            ear = loft([np.array([(x, y, z) for x, y in oval(0, 0, r * .34, r * .17, 10)]) for r, z in ((1.1, -.16), (.95, .05), (.6, .26), (.2, .42))] + [np.array([(0, 0, .47)])], colors[0])
            inner = patch([(-.17, .02), (.17, .02), (0, .34)], 'pink', 1).move(0, -.135)
            parts.append((ear + inner).scale(radius * .78).turn(0, s * 26).move(s * radius * .50, -radius * .22, high * .70))
    return join(*parts)


# ---- the race: a track like a sausage

HALF, BEND, WIDE, MID = 3.9, 2.7, 1.2, 2.7


def stadium(x, y):
    """How far from the middle line."""
    return math.hypot(max(0, abs(x) - HALF), y - MID) - BEND


def around_track(off, n=90):
    r, out = BEND + off, []
    for t in np.linspace(0, 1, n, endpoint=False):
        long, bow = 2 * HALF, math.pi * r
        s = t * 2 * (long + bow)
        if s < long:
            out.append((-HALF + s, MID - r, 0))
        elif s < long + bow:
            a = -math.pi / 2 + (s - long) / r
            out.append((HALF + r * math.cos(a), MID + r * math.sin(a), 0))
        elif s < 2 * long + bow:
            out.append((HALF - (s - long - bow), MID + r, 0))
        else:
            a = math.pi / 2 + (s - 2 * long - bow) / r
            out.append((-HALF + r * math.cos(a), MID + r * math.sin(a), 0))
    return out


def kerb(off, high=.13):
    p = around_track(off, 60)
    n = 144
    out = tube([(x, y, .06) for x, y, _ in p + p[:1]], high, RED, 8, n, tips=False)
    return out.bands(8, lambda t: RED if int(t * n / 3) % 2 else 'white')


NOODLES, PODIUM, STAGE = (-10.2, 13.2), (10.2, 13.2), (0, 15.6)


def ground():
    track = lambda x, y: WIDE - abs(stadium(x, y))
    floor = lambda c, r: lambda x, y: r - math.hypot((x - c[0]) * .8, y - c[1] + .6)
    lane = lambda x, y: .9 - abs(y - 9.4 - .25 * math.sin(x * .5)) if abs(x) < 15 else -1
    yards = lambda x, y: joined(sorted([lane(x, y), *[floor(c, r)(x, y) for c, r in ((NOODLES, 3.1), (PODIUM, 3.1), (STAGE, 3.2))]])[-3:])
    grass = lambda x, y: 23 - math.hypot(x * .82, (y - 9) * 1.15) + .5 * math.sin(x * .5) + .4 * math.sin(y * .8 + x * .3)
    sand = lambda x, y: grass(x, y) + 1.6

    def dirt(x, y, d):
        lanes_ = .5 + .5 * math.sin(stadium(x, y) * 9)
        return mix('#f0bf86', '#fbdcaa', .35 + .35 * lanes_ * smooth(0, .4, d))

    def meadow(x, y, d):
        spots = .25 * math.sin(x * 1.1 + y * .4) * math.sin(y * 1.3 - x * .3) + (.22 if int((x + 40) / 1.3) % 2 and abs(stadium(x, y)) > 0 else 0)
        return mix(mix('grass_deep', 'grass', .4), 'grass_light', min(1, max(0, .35 + spots)))
    layers = [(track, dirt), (yards, lambda x, y, d: mix('sand_wet', 'sand', smooth(0, .5, d))), (grass, meadow), (sand, lambda x, y, d: mix('sand_wet', 'sand', smooth(0, .8, d))),
              (lambda x, y: 1, lambda x, y, d: mix('sea', 'shallow', smooth(-4, 0, sand(x, y))))]
    return land((-34, -8, 34, 42), .55, layers, lambda x, y: .12 * smooth(-.1, .5, sand(x, y)) - .12)


def acorn(size=1.0):
    nut = ball((.30, .30, .36), (0, 0, .30), '#e6a35c', 16, 10).bend(lambda x, y, z: (x * (1 - .45 * max(0, .25 - z)), y * (1 - .45 * max(0, .25 - z)), z)).fade('#c9793c', '#f4bd78')
    cap = ball((.345, .345, .20), (0, 0, .50), 'wood', 16, 8)
    cap.paint(lambda x, y, z: 'plank' if int(math.atan2(y, x) / math.tau * 16 + 20) % 2 == int(z * 14) % 2 else None, True)
    return join(nut, cap, tube([(0, 0, .66), (.03, 0, .80)], .035, 'trunk', 6, 3)).scale(size)


# ---- the noodle table

def bowl(size=.3, color=RED, full=True):
    out = spin(((size * .45, 0), (size * .5, size * .12), (size * .95, size * .6), (size * 1.02, size * .82), (size * .93, size * .82), (size * .8, size * .6)), 'white', 20)
    out.paint(lambda x, y, z: color if size * .42 < z < size * .72 and math.hypot(x, y) > size * .8 else None, True)
    if not full:
        return out
    soup = cushion(oval(0, 0, size * .88, size * .88, 16), .02, '#f0a850', .005).move(0, 0, size * .64)
    rings = [tube([(size * r * math.cos(a + k), size * r * math.sin(a + k), size * (.70 + .05 * (k % 2))) for a in np.linspace(0, math.tau * .8, 8)], size * .075, 'straw', 5, 14) for k, r in enumerate((.3, .45, .6, .72))]
    swirl = fishcake(size * .30).turn(-90 + 22, 0, 15).move(size * .25, -size * .35, size * .80)
    egg = ball((size * .26, size * .2, size * .1), (-size * .35, -size * .30, size * .78), 'white', 10, 6) + ball((size * .13, size * .11, size * .1), (-size * .35, -size * .31, size * .80), 'orange', 8, 6)
    leaf = ball((size * .1, size * .3, size * .05), (-size * .02, size * .35, size * .80), 'leaf', 8, 5)
    return join(out, soup, *rings, swirl, egg, leaf)


def fishcake(size=.3, thick=.35):
    """A slice with a pink swirl, facing the front."""
    edge = [(size * (1 + .07 * math.cos(9 * a)) * math.cos(a), size * (1 + .07 * math.cos(9 * a)) * math.sin(a)) for a in np.linspace(0, math.tau, 45)[:-1]]
    slice_ = board(edge, size * thick, 'white', size * .08).move(0, size * thick / 2)
    line = [(size * .75 * t * math.cos(t * 9.5), -size * thick / 2 - .004, size * .75 * t * math.sin(t * 9.5)) for t in np.linspace(.04, .95, 22)]
    return slice_ + tube(line, size * .085, 'flower', 5, 40, .5, up=(0, 1, 0))


def tower_of_bowls(n, color):
    r = np.random.RandomState(n)
    return join(*[bowl(.24, color, False).turn(r.uniform(-3, 3), r.uniform(-3, 3), 0).move(r.uniform(-.02, .02), r.uniform(-.02, .02), .115 * k) for k in range(n)])


def noodle_place():
    """A long table under a striped roof, half red and half blue."""
    wide, deep, top = 7.0, 1.1, .74
    parts = []
    for side, color in ((-1, RED), (1, BLUE)):
        parts.append(block(wide / 2 - .02, deep, .10, mix(color, 'white', .12), .04, (side * wide / 4, 0, top - .1)))
        n = 9
        for i in range(n):
            x = side * (i + .5) * wide / 2 / n
            parts.append(board(rounded([(-.2, -.30), (.2, -.30), (.2, .3), (-.2, .3)], .16), .05, 'cream' if i % 2 else color, .015).move(x, -deep / 2 - .02, top - .32))
    parts += [block(wide - .3, deep - .3, top - .12, 'trunk', .05)]
    posts = [pole(x, y, 3.2, c) for x, c in ((-4.0, RED), (4.0, BLUE)) for y in (-.9, 1.7)]
    roof = []
    n = 16
    for i in range(n):
        x = (i - n / 2 + .5) * 8.6 / n
        color = ('cream' if i % 2 else RED) if i < n / 2 else ('cream' if not i % 2 else BLUE)
        roof.append(block(8.6 / n, 3.2, .08, color, .02, (x, 0, 0)).turn(10).move(0, .4, 3.45))
        roof.append(ball((8.6 / n / 2, .05, .2), (x, -1.2, 3.17), color, 10, 6))
    lights = [paper_light(x, -1.0, 2.62, c, .2) for x, c in ((-3.0, RED), (-1.8, 'orange'), (1.8, 'orange'), (3.0, BLUE))]
    return join(*parts, *posts, *roof, *lights)


# ---- the podium of crates

def crate(wide, deep, high, color='plank', seed=0):
    r = np.random.RandomState(seed)
    inner = block(wide - .1, deep - .1, high - .04, 'trunk', .03)
    n = max(2, round(high / .3))
    boards = []
    for k in range(n):
        tone = mix(color, 'cream', r.uniform(.0, .25))
        boards.append(block(wide, deep, high / n * .90, tone, .035, (0, 0, k * high / n + .01)))
    corners_ = [block(.13, .13, high + .01, mix(color, 'wood', .6), .03, (x, y, 0)) for x in (-wide / 2 + .05, wide / 2 - .05) for y in (-deep / 2 + .03, deep / 2 - .03)]
    return join(inner, *boards, *corners_, block(wide + .08, deep + .08, .09, mix(color, 'cream', .35), .035, (0, 0, high - .03)))


STEPS = ((0, 1.62, 'yellow'), (-1.62, 1.08, '#c9d5e6'), (1.62, .76, '#e0a070'))


def podium_place():
    parts = []
    for k, (x, high, color) in enumerate(STEPS):
        parts.append(crate(1.52, 1.25, high, 'plank', k).move(x))
    parts += [crate(.9, .8, .6, mix('plank', 'wood', .3), 5).turn(0, 0, 14).move(3.3, -.1), crate(.7, .7, .5, 'plank', 6).turn(0, 0, -20).move(-3.25, -.2)]
    fish = [ball((.30, .09, .12), (0, 0, 0), c, 12, 7).turn(0, a, 20).move(3.25 + x, -.1 + y, .68) for x, y, a, c in ((-.1, -.15, 10, 'scarf'), (.1, .05, -14, 'roof'), (0, .2, 5, 'grey'))]
    back = [pole(x, 1.2, 3.9, 'yellow') for x in (-3.1, 3.1)]
    return join(*parts, *fish, *back, festoon((-3.1, 1.2, 3.9), (3.1, 1.2, 3.9), .35, 11), bunting((-3.1, 1.25, 3.3), (3.1, 1.25, 3.3), .4, 15))


# ---- the stage with lights

def stage_place():
    """A curtain under a cat's ears, with lamps all around."""
    wide, high = 6.4, 3.4
    floor = block(wide + .8, 3.0, .5, 'trunk', .06, (0, 0, 0))
    boards = [block((wide + .8) / 15, 3.05, .06, mix('plank', 'cream', .1 + .25 * (i % 2)), .02, ((i - 7) * (wide + .8) / 15, 0, .48)) for i in range(15)]
    lamps = [bulb((i - 8) * .42, -1.55, .30, .085) for i in range(17)]
    folds = [tube([(x, 1.2 + .10 * math.cos(i * math.pi), .5), (x, 1.2 + .10 * math.cos(i * math.pi), high + .2)], .21, mix('#d9485a', '#8f2f52', .5 * (i % 2)), 8, 3) for i, x in enumerate(np.linspace(-wide / 2, wide / 2, 25))]
    drape_ = []
    for s in (-1, 1):
        for k in range(5):
            x = s * (wide / 2 + .05 - k * .24)
            drape_.append(tube([(x, .55 - .03 * k, high + .2), (x + s * .02, .5, high * .62), (s * (wide / 2 + .1) - s * k * .07, .55, high * .42), (x + s * .12, .5, .52)], [.17, .17, .10, .17], mix('#f2637a', '#b93a5e', .45 * (k % 2)), 8, 10))
    frame, n = [], 34
    outline = [(-wide / 2 - .35, .5), (-wide / 2 - .35, high - .2), (-wide / 2 + .1, high + .35), (-1.5, high + .62), (0, high + .68), (1.5, high + .62), (wide / 2 - .1, high + .35), (wide / 2 + .35, high - .2), (wide / 2 + .35, .5)]
    frame.append(tube([(x, .35, z) for x, z in outline], .24, 'yellow', 10, 46, 1).paint(lambda x, y, z: mix('#f0a93c', 'yellow', smooth(.5, high, z))))
    line = curve([(x, .08, z) for x, z in outline], 400)
    far = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(line, axis=0), axis=1))])
    for t in np.linspace(0, far[-1], n):
        frame.append(bulb(*(np.interp(t, far, line[:, k]) for k in range(3)), .095))
    for s in (-1, 1):
        ear = cushion(rounded([(-.85, 0), (.85, 0), (.12 * s, 1.25)], .22, 5), .3, 'yellow', .1).turn(90) + cushion(rounded([(-.48, .14), (.48, .14), (.09 * s, .86)], .14, 5), .08, 'pink', .03).turn(90).move(0, -.30)
        frame.append(ear.turn(0, s * 10).move(s * 2.0, .55, high + .55))
    return join(floor, *boards, *lamps, *folds, *drape_, *frame)


def things():
    """All that stands there, each with its own soft shadows."""
    out = [shade(kerb(WIDE), reach=.3), shade(kerb(-WIDE), reach=.3)]
    out.append(shade(noodle_place(), reach=.6).move(*NOODLES))
    out.append(shade(podium_place(), reach=.5).move(*PODIUM))
    out.append(shade(stage_place(), reach=.7).move(*STAGE))
    tents = [(-15.2, 17.0, 1.9, (RED, 'cream')), (-5.9, 18.0, 1.6, (BLUE, 'cream')), (5.7, 18.2, 1.7, ('yellow', 'cream')), (15.4, 17.4, 1.9, ('flower', 'cream')), (-16.2, 9.5, 1.5, ('yellow', 'cream')), (16.4, 9.8, 1.5, (BLUE, 'cream')),
             (-10.4, 19.4, 1.5, ('flower', 'cream')), (10.6, 19.6, 1.6, (RED, 'cream'))]
    for x, y, r, colors in tents:
        out.append(shade(tent(r, r * 2.15, colors), reach=.6).move(x, y))
    poles = [(-13.2, 8.3), (-4.6, 8.6), (4.6, 8.6), (13.2, 8.3)]
    lights = [pole(x, y, 4.1, c) for (x, y), c in zip(poles, (RED, BLUE, RED, BLUE))]
    lights += [festoon((*a, 4.05), (*b, 4.05), .75, 13, .1) for a, b in zip(poles, poles[1:])]
    out.append(join(*lights))
    r = np.random.RandomState(4)
    woods = [leaf_tree(1), leaf_tree(2, 'grass_deep'), cherry(5)]
    for i, x in enumerate(np.linspace(-21, 21, 17)):
        out.append(woods[i * 2 % 3].copy().scale(r.uniform(1.25, 1.7)).turn(0, 0, r.uniform(0, 360)).move(x, 21.5 + r.uniform(-.8, 1.5) - .012 * x * x))
    for x, y, s in ((-19, 6, 1.4), (19.3, 6.5, 1.5), (-20, 13, 1.5), (20, 13.5, 1.4), (-4.3, 2.9, .62),):
        out.append(woods[0 if abs(x) > 5 else 2].copy().scale(s).move(x, y))
    for x, y, k in ((-2.9, 3.0, 0), (-.9, 3.2, 1), (1.0, 2.7, 2), (3.2, 3.1, 3)):
        out.append(bush(k, ('flower', 'yellow', 'white')[k % 3]).scale(.62).move(x, y))
    return out


def world():
    whole = things()
    floor = shade(ground(), whole[:2] + [w.copy() for w in whole[2:]], None, .7, .9, 16)
    clear()
    build(floor, 'ground')
    for i, thing in enumerate(whole):
        build(thing, f'thing{i}')



# ---- who is there

def set_pose(rig, pose):
    for bone in rig.pose.bones:
        move, turn, *size = pose.get(bone.name, ((0, 0, 0), (0, 0, 0)))
        bone.rotation_mode = 'QUATERNION'
        bone.location, bone.scale = move, size[0] if size else (1, 1, 1)
        bone.rotation_quaternion = Euler([math.radians(a) for a in turn]).to_quaternion()


MADE = {}


def figure(key, make, bones):
    """Everything one figure wears, on one rig; made once."""
    if key not in MADE:
        rig = skeleton(f'rig {key}', bones)
        MADE[key] = rig, [build(shape, f'{key} {i}', rig) for i, shape in enumerate(make())]
        for obj in MADE[key][1]:
            obj.hide_render = True
    return MADE[key]


def put(key, make, bones, pose, at=(0, 0, 0), turn=0.0, size=1.0, tilt=(0, 0)):
    """A still copy of it in this pose."""
    rig, objects = figure(key, make, bones)
    set_pose(rig, pose)
    bpy.context.view_layer.update()
    deps = bpy.context.evaluated_depsgraph_get()
    where = Matrix.Translation(at) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Rotation(math.radians(tilt[0]), 4, 'X') @ Matrix.Rotation(math.radians(tilt[1]), 4, 'Y') @ Matrix.Scale(size, 4)
    for obj in objects:
        still = bpy.data.objects.new('still', bpy.data.meshes.new_from_object(obj.evaluated_get(deps)))
        still.matrix_world = where
        bpy.context.collection.objects.link(still)
    return where


def pose_of(held, **more):
    return acted((0, but(held, **more)), (1, but(held, **more)))(.5)


def stand_there(shape, where=None, name='prop'):
    obj = build(shape, name)
    if where is not None:
        obj.matrix_world = where
    return obj


def cap_of_acorn():
    """What riders wear."""
    dome = [(.262, .250, -.03), (.285, .272, .0), (.275, .262, .045), (.225, .215, .115), (.140, .133, .165), (.04, .04, .182)]
    out = loft([np.array([(x, y, z) for x, y in oval(0, 0, a, b, 24)]) for a, b, z in dome], 'wood')
    for k, c in enumerate(out.c):
        c[:] = rgb(mix('wood', 'plank', .75) if (k + k // fine(24)) % 2 else 'wood')
    return shade(out + tube([(0, 0, .17), (.02, 0, .24), (.06, 0, .28)], .028, 'trunk', 7, 5), ground=None, reach=.2).turn(-7).move(0, -.19, .915).bone('head')


def racer(fur, color):
    return lambda: [cat(**CATS[fur]), scarf(color), cap_of_acorn()]


def mount(color):
    def make():
        saddle = snoutle.around(-.03, .21, 5, color, room=.022) + snoutle.around(-.045, -.02, 2, 'white', room=.028) + snoutle.around(.20, .225, 2, 'white', room=.028)
        points = [(.105 * k * math.sin(i * math.pi / 5), .105 * k * math.cos(i * math.pi / 5)) for i, k in enumerate((1, .5) * 5)]
        mark = drape(patch(rounded(points[::-1], .012), 'yellow', 2).turn(0, 0, 90).move(0, .09, .36), saddle, (-1, 0, 0), .012)
        return [snoutle.pig(), shade(saddle, ground=None, reach=.1).bone('body'), (mark + mark.mirrored()).bone('body')]
    return make


PIG = 1.5
RIDE = but(SIT, hips=((0, -.03, -.055), (-30, 0, 0)), chest=(-2, 0, 0), neck=(0, -.03, -.06), ears=(16, 16), eyes='open', mouth=True,
           foot_L=((.17, -.10, -.10), (18, 0, 24)), foot_R=((-.17, -.10, -.10), (18, 0, -24)),
           paw_L=((.02, -.22, .20), (-50, 0, -10)), paw_R=((-.02, -.27, .30), (-70, 0, 10)), tail=((10, 10), (24, -14), (30, -30), (20, -20)))


def rod_of(color, dangle=0.0):
    """It leads the pig: what hangs on it is an acorn."""
    tip = np.array((.03, -1.30, 1.98))
    line = [(-.15, .02, 1.10), (-.15, -.42, 1.17), (-.09, -.92, 1.62), tuple(tip)]
    stick = tube(line, [.034, .028, .020, .012], 'plank', 7, 16).bands(7, lambda t: color if t < .14 or .28 < t < .33 else None)
    end = tip + (.02, -.16 + dangle, -.74)
    string = tube([tuple(tip), tuple((tip + end) / 2 + (0, .03, 0)), tuple(end)], .009, 'white', 5, 6)
    return shade(stick, ground=None, reach=.1) + string + shade(acorn(.46), ground=None, reach=.2).turn(-14 + 40 * dangle, 8, 0).move(*(end - (0, 0, .36)))


def rider(fur, color, at, turn, t=.15, size=1.0, dangle=0.0, gaze=(0, 0, -24), lift=.0, **more):
    x, y, z = at
    snout = snoutle.stride(t, 48, .10, 5)
    put(f'pig {color}', mount(color), snoutle.BONES, snout, (x, y, z + lift), turn, PIG * size)
    hop = snout['root'][0][2] * PIG * size
    seat = (.545 * PIG + .01) * size + hop
    a = math.radians(turn)
    back = .10 * PIG * size
    here = (x + (-math.sin(a)) * back, y + math.cos(a) * back, z + seat + lift)
    put(f'rider {fur} {color}', racer(fur, color), BONES, pose_of(RIDE, gaze=gaze, **more), here, turn, size)
    stand_there(rod_of(color, dangle), Matrix.Translation((x, y, z + hop + lift)) @ Matrix.Rotation(a, 4, 'Z') @ Matrix.Scale(size, 4))


def dust(x, y, n=7, way=-1, seed=1):
    r = np.random.RandomState(seed)
    out = [ball((s, s * .9, s * .85), (x + way * (.25 + k * .22) + r.uniform(-.08, .08), y + r.uniform(-.22, .22), s * .8 + r.uniform(0, .15)), mix('sand', 'white', .45), 9, 6)
           for k, s in enumerate(np.linspace(.20, .07, n))]
    stand_there(join(*out))


FURS = tuple(CATS)
CHEERS = (but(JOY, gaze=(-4, 0, 0)), but(JOY, gaze=(-4, 10, 8)), but(APART, gaze=(0, 0, 0)), but(TOGETHER, gaze=(0, 6, 0)), but(SIT, eyes='happy', mouth=True, gaze=(0, 0, 0)),
          but(SIT, paw_R=((-.28, -.10, .50), (-75, -26, 0)), eyes='happy', mouth=True, gaze=(0, 6, 0)))


def crowd(spots, seed=3):
    """spots: x, y, z, turn."""
    old, kit.FINE = kit.FINE, .65
    r = np.random.RandomState(seed)
    for i, (x, y, z, turn) in enumerate(spots):
        fur = FURS[(i * 3 + r.randint(2)) % 5]
        put(f'far {fur}', lambda: [cat(**CATS[fur])], BONES, pose_of(CHEERS[(i * 5 + r.randint(3)) % 6]), (x, y, z), turn + r.uniform(-14, 14), r.uniform(.95, 1.08))
    kit.FINE = old


# ---- pictures

def shine(only=False):
    """What glows at night glows already. Only: everything else is black."""
    m = bpy.data.materials['look']
    nodes, links = m.node_tree.nodes, m.node_tree.links
    out = next(n for n in nodes if n.type == 'OUTPUT_MATERIAL')
    both = next(n for n in nodes if n.type == 'ADD_SHADER')
    color = next(n for n in nodes if n.type == 'VERTEX_COLOR')
    if 'glow' not in nodes:
        uv, x, light, choice = (nodes.new(f'ShaderNode{k}') for k in ('UVMap', 'SeparateXYZ', 'Emission', 'MixShader'))
        choice.name, uv.uv_map, light.inputs[1].default_value = 'glow', 'Point', 1.25
        links.new(uv.outputs[0], x.inputs[0])
        links.new(color.outputs[0], light.inputs[0])
        links.new(x.outputs[0], choice.inputs[0])
        links.new(light.outputs[0], choice.inputs[2])
        far, much, air, haze = (nodes.new(f'ShaderNode{k}') for k in ('CameraData', 'MapRange', 'Emission', 'MixShader'))
        haze.name, air.inputs[0].default_value = 'haze', (*rgb('#ffd2a6'), 1)
        for slot, v in zip(much.inputs[1:5], (14, 48, 0, .42)):
            slot.default_value = v
        links.new(far.outputs[1], much.inputs[0])
        links.new(much.outputs[0], haze.inputs[0])
        links.new(choice.outputs[0], haze.inputs[1])
        links.new(air.outputs[0], haze.inputs[2])
    links.new(nodes['glow' if only else 'haze'].outputs[0], out.inputs[0])
    choice = nodes['glow']
    if only:
        dark = nodes.new('ShaderNodeEmission')
        dark.inputs[1].default_value = 0
        links.new(dark.outputs[0], choice.inputs[1])
    else:
        links.new(both.outputs[0], choice.inputs[1])


def photo(path, eye, target, view=34.0, size=(1280, 720), samples=24, glow=True, hide=()):
    """From the eye to the target. View: degrees across."""
    scene = bpy.context.scene
    for o in [o for o in scene.objects if o.type in ('CAMERA', 'LIGHT')]:
        bpy.data.objects.remove(o)
    camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
    camera.data.sensor_fit, camera.data.angle = 'HORIZONTAL', math.radians(view)
    camera.location = eye
    camera.rotation_euler = (Vector(target) - Vector(eye)).to_track_quat('-Z', 'Y').to_euler()
    for name in hide:
        bpy.data.objects[name].hide_render = True
    camera.data.clip_end = 300
    light = bpy.data.objects.new('sun', bpy.data.lights.new('sun', 'SUN'))
    light.data.energy, light.data.angle = math.pi, math.radians(4)
    light.rotation_euler = kit.SUN.to_track_quat('Z', 'Y').to_euler()
    for o in (camera, light):
        scene.collection.objects.link(o)
    scene.camera = camera
    scene.world = scene.world or bpy.data.worlds.new('world')
    scene.world.use_nodes = True
    scene.world.node_tree.nodes['Background'].inputs[0].default_value = (0, 0, 0, 1)
    scene.world.cycles_visibility.diffuse = False
    scene.render.engine = 'CYCLES'
    scene.render.threads_mode, scene.render.threads = 'FIXED', 2
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = samples, False, 0
    scene.cycles.transparent_max_bounces = 2
    scene.view_settings.view_transform = 'Standard'
    scene.render.resolution_x, scene.render.resolution_y = size
    scene.render.film_transparent = True
    scene.render.image_settings.color_mode, scene.render.image_settings.compression = 'RGBA', 30
    shine()
    scene.render.filepath = path + '.png'
    bpy.ops.render.render(write_still=True)
    if glow:
        shine(True)
        scene.cycles.samples = 4
        scene.render.filepath = path + '.glow.png'
        bpy.ops.render.render(write_still=True)
        shine()


def thief_of_acorns(x, y, z, turn, size=1.0, tilt=(0, 0)):
    """Somebody else wants it too."""
    body = squirrel()[0].drop(lambda mid, _: math.dist(mid, (0, -.14, .265)) < .075)
    body.w.clear()
    stand_there(shade(body, ground=None, reach=.1), Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Rotation(math.radians(tilt[0]), 4, 'X') @ Matrix.Scale(size, 4))


def racers(ahead, behind, turn=64):
    rider('amber', RED, (*ahead, 0), turn, .12, 1.32, .05, (-2, 0, -30))
    rider('blue', BLUE, (*behind, 0), turn, .62, 1.32, -.05, (2, 0, -22), brows=-14.0, mouth=False, ears=(24, 24))
    dust(ahead[0] - 1.4, ahead[1] + .05)
    dust(behind[0] - 1.45, behind[1] + .03, seed=2)
    a, far = math.radians(turn), 1.53 * 1.32
    thief_of_acorns(behind[0] + math.sin(a) * far - .10, behind[1] - math.cos(a) * far + .27, 1.16, 20, 1.2, (-6, 0))


def race(folder, small):
    racers((1.75, -.55), (-2.15, .52))
    crowd([(x, 7.35 + .25 * math.sin(x * 2), .06, 0) for x in np.linspace(-8.5, 8.5, 15)])
    photo(f'{folder}/race', (-.5, -11.8, 3.5), (.15, 2, 1.12), 45, small)


def race_tall(folder, small):
    racers((.92, -.60), (-1.62, 1.0), 42)
    crowd([(x, 7.35 + .25 * math.sin(x * 2), .06, 0) for x in np.linspace(-8.5, 8.5, 15)])
    photo(f'{folder}/race_tall', (-.2, -13.2, 4.9), (.16, 1.5, .95), 23.2, (small[1], small[0]))


def goal_(folder, small):
    """Won: at last the pig gets its acorn."""
    x, y, size = .85, -.55, 1.32
    eat = snoutle.posture(look=(10, 0, -6), ears=10, tail=18, shut=True)
    put('pig red', mount(RED), snoutle.BONES, eat, (x, y, 0), 36, PIG * size)
    a = math.radians(36)
    put('winner', racer('amber', RED), BONES, pose_of(but(JOY, foot_L=RIDE['foot_L'], foot_R=RIDE['foot_R'], hips=((0, -.03, -.055), (-30, 0, 0))), gaze=(-4, 6, -18)), (x - math.sin(a) * .12 * size, y + math.cos(a) * .12 * size, .82 * size), 36, size)
    nose = .80 * size
    stand_there(shade(acorn(.62 * size), ground=None, reach=.2).turn(12, 14, 20), Matrix.Translation((x + math.sin(a) * nose * 1.04, y - math.cos(a) * nose * 1.04, .40 * size)))
    rider('blue', BLUE, (-2.5, 1.5, 0), 58, .62, 1.08, -.1, (6, 0, -14), brows=18.0, mouth=True, drop=1.0, ears=(34, 34))
    thief_of_acorns(2.62, -1.2, .04, -62, 1.3)
    stand_there(shade(acorn(.34), reach=.2).turn(80, 0, 30).move(3.35, -1.35, .12))
    stand_there(flakes(.6, -1.0, 1.0, 4.6, 4.2, 150))
    crowd([(cx, 7.35 + .25 * math.sin(cx * 2), .06, 0) for cx in np.linspace(-8.5, 8.5, 15)])
    photo(f'{folder}/goal', (-.2, -10.9, 2.9), (.35, 1, 1.12), 44, small)


def strands(a, b, sag, n=3, spread=.05, thick=.021):
    a, b, out = np.array(a, float), np.array(b, float), []
    for k in range(n):
        off = (k - (n - 1) / 2) * spread
        line = [a + (b - a) * t - np.array((0, 0, (4 * sag + off) * t * (1 - t))) + (off * .4 * math.sin(t * 9), off * .5, .012 * math.sin(t * 14 + k)) for t in np.linspace(0, 1, 9)]
        out.append(tube([tuple(p) for p in line], thick, mix('#ffc23d', '#ffe08a', .25 * k), 6, 26))
    return join(*out)


SLURP = but(SIT, gaze=(2, 0, 0), eyes='happy', paw_L=((-.02, -.24, .27), (-60, 0, -10)), paw_R=((.02, -.24, .27), (-60, 0, 10)))


def eating(folder, small):
    cx, cy = NOODLES
    at = [(-2.85, 'amber', RED, 7), (-1.22, 'snow', RED, 5), (1.22, 'coal', BLUE, 6), (2.85, 'blue', BLUE, 3)]
    high, deep, big = .36, .98, 1.34
    for i, (x, fur, color, bowls) in enumerate(at):
        inner, out = i in (1, 2), 1 if x > 0 else -1
        pose = but(SLURP, brows=-12.0 if i == 2 else None, eyes='open' if i in (2, 3) else 'happy')
        put(f'eater {fur}', (lambda fur=fur, color=color: [cat(**CATS[fur]), scarf(color)]), BONES, pose_of(pose, gaze=(4, 0, -out * (26 if inner else -4))), (cx + x, cy + deep, high), 0, big)
        if not inner:
            stand_there(shade(bowl(.36, color), ground=0, reach=.2).move(cx + x, cy - .18, .74))
        stand_there(shade(tower_of_bowls(bowls, color), reach=.2).move(cx + x + .82 * out, cy + .05, .74))
        mx, my, mz = cx + x, cy + deep - .50 * big, high + .42 * big
        if not inner:
            stand_there(strands((mx, my - .02, mz), (mx + .05, cy - .20, 1.0), -.04, 5, .05, .026))
    side = lambda x, k: (cx + x + k * .20, cy + .17, high + .59 * big)
    stand_there(strands(side(-1.22, 1), side(1.22, -1), .05, 4, .16, .038))
    stand_there(shade(fishcake(.30, .4), ground=None, reach=.1).turn(0, 8, 0).move(cx - .36, cy - .02, 1.13))
    put('cook', lambda: [cat(**CATS['cream']), scarf('yellow'), cook_hat()], BONES, pose_of(JOY, gaze=(2, 0, 0), eyes='happy'), (cx, cy + 1.75, .62), 0, 1.15)
    photo(f'{folder}/eating', (cx, cy - 7.9, 2.7), (cx, cy, 1.16), 50, small)


def flakes(x, y, z, wide, high, n=90, seed=2):
    r = np.random.RandomState(seed)
    out = []
    for i in range(n):
        c = ('red', 'yellow', 'scarf', 'flower', 'white', 'grass')[i % 6]
        one = Shape([(-.045, 0, -.03), (.045, 0, -.03), (.045, 0, .03), (-.045, 0, .03)], [(0, 1, 2, 3), (3, 2, 1, 0)], c)
        out.append(one.turn(r.uniform(-60, 60), r.uniform(0, 180), r.uniform(-50, 50)).move(x + r.uniform(-wide, wide), y + r.uniform(-1.2, 1.2), z + r.uniform(0, high)))
    return join(*out)


def ranking(folder, small):
    cx, cy = PODIUM
    stand_there(flakes(cx, cy - .6, 1.4, 3.4, 3.4))
    crowd([(cx + x, cy + 2.4, .05, 0) for x in (-4.6, -3.6, 3.7, 4.7, 5.8, 6.9)], 7)
    photo(f'{folder}/ranking', (cx + 2.62, cy - 11.2, 2.9), (cx + 2.62, cy, 1.76), 50, small, hide=('thing13',))


def vote(folder, small):
    cx, cy = STAGE
    stand_there(flakes(cx - .6, cy - .6, 1.2, 2.4, 2.8, 50, 4))
    r = np.random.RandomState(3)
    stand_there(join(*[ball((.07, .05, .018), (cx + r.uniform(-3, 2.6), cy + r.uniform(-1.3, .6), .57), ('flower', 'pink', 'red')[i % 3], 7, 4) for i in range(26)]))
    photo(f'{folder}/vote', (cx + 1.25, cy - 9.6, 2.9), (cx + 1.25, cy, 1.22), 50, small, hide=('thing13',))


def audience(folder, small):
    """Who looks at the stage of the vote, each second one in a picture of its own, so that they can hop."""
    cx, cy = STAGE
    places = [(cx + x, cy - 2.75 - .12 * (i % 2), .02, 180) for i, x in enumerate((-4.1, -3.1, -2.1, -1.0, .1, 1.1, 2.1, 3.2, 4.3, 5.3))]
    for o in bpy.context.scene.objects:
        o.hide_render = True
    for part in (0, 1):
        before = list(bpy.context.scene.objects)
        crowd(places[part::2], 5 + part)
        photo(f'{folder}/audience{part + 1}', (cx + 1.25, cy - 9.6, 2.9), (cx + 1.25, cy, 1.22), 50, small, glow=False)
        for o in bpy.context.scene.objects:
            o.hide_render = o not in before or o.hide_render


def cutin(folder, small):
    for o in list(bpy.context.scene.objects):
        bpy.data.objects.remove(o)
    rider('amber', RED, (.95, -.9, 0), 52, .12, 1.0, .10, (-4, 4, -22), eyes='happy')
    rider('blue', BLUE, (-1.75, 1.0, 0), 52, .62, 1.0, -.12, (0, -6, -10), brows=20.0, drop=1.0, ears=(34, 34))
    dust(-.2, -.9, 7)
    a, far = math.radians(52), 1.53
    thief_of_acorns(-1.75 + math.sin(a) * far - .08, 1.0 - math.cos(a) * far + .20, .90, 10, .92, (-6, 0))
    photo(f'{folder}/cutin', (0, -7.6, 1.75), (.15, 0, 1.06), 42, small)


SHOWS = dict(race=race, eating=eating, ranking=ranking, vote=vote, audience=audience, cutin=cutin, race_tall=race_tall, goal=goal_)

if __name__ == '__main__' and '--' in sys.argv:
    what, *rest = sys.argv[sys.argv.index('--') + 1:]
    if what == 'ground':
        kit.FINE = 1
        world()
        bpy.ops.wm.save_as_mainfile(filepath=rest[0])
    else:                                                  # FOLDER WORLD.blend SCALE name ...
        blend, scale, *names = rest
        for name in names:
            MADE.clear()
            bpy.ops.wm.open_mainfile(filepath=blend)
            kit.FINE = 1.5
            wide = (int(1280 * float(scale)), int(720 * float(scale)))
            SHOWS[name](what, wide)
