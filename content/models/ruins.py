"""The islet of sleeping stone cats, on which players dig together. `blender -b -P ruins.py` writes its bodies and
where they stand; `-- place` only the latter, and
`-- mist` the mist besides.

What sleeps there lies under a quilt of moss, whose squares go one by one. Each ruin stands at its own place, so that it
can grow a little while somebody digs there.
"""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import wardrobe  # noqa: E402
from living import *  # noqa: E402,F403
from creatures import butterfly  # noqa: E402
from things import boat, bush, flower, palm, path_stone, rock  # noqa: E402

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'events')

# ---- Stone cats: the body that all cats have, in stone, with inlays

STONE = dict(eye='#75616f', line='#8a7480', nose='#3fb3b0', pink='#c8aeb4', blush='#d8bcbc', white='#fff6e8')
STATUES = dict(fur='#d4c8ce', soft='#f5ece4', marks='#43b1aa', pattern='stripes')
AWAKE = dict(STONE, eye='#1f7f86', line='#8d7178')


def in_stone(colors=STONE):
    before = dict(PALETTE)
    PALETTE.update(colors)
    out = cats.cat(**STATUES)
    PALETTE.clear()
    PALETTE.update(before)
    return out


def posed(shape, pose, x, y, z=0, turn=0, size=1.0, wear=(), name='cat', number=[0]):
    """The shape as it stands in a pose: a dict of partner.py, or (motion, moment)."""
    number[0] += 1
    name = f'{name}{number[0]}'
    rig = skeleton(name, BONES)
    motion = (lambda _: pose[0](pose[1])) if isinstance(pose, tuple) else (lambda _: acted((0, pose), (1, pose))(0))
    act(rig, name, 1, motion, 30, GROWING, JUMPING)
    rig.animation_data.action = bpy.data.actions[name]
    bpy.context.scene.frame_set(0)
    out = []
    for one in [shape, *wear]:
        obj = build(one, name, rig)
        deps = bpy.context.evaluated_depsgraph_get()
        still = bpy.data.objects.new(name + ' still', bpy.data.meshes.new_from_object(obj.evaluated_get(deps)))
        still.matrix_world = Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Scale(size, 4)
        bpy.context.collection.objects.link(still)
        bpy.data.objects.remove(obj)
        out.append(still)
    bpy.data.objects.remove(rig)
    return out


def solid(obj):
    """A posed body as a shape again, to lay things on it."""
    m = np.array(obj.matrix_world)
    v = np.array([tuple(p.co) for p in obj.data.vertices]) @ m[:3, :3].T + m[:3, 3]
    return Shape(v, [tuple(f.vertices) for f in obj.data.polygons])


# ---- The quilt: squares of moss, which come off one by one

MOSS = ('#8cc653', '#6fb04a', '#a9d368', '#5c9f49', '#9bcf5c')


def blossom(size, color, heart='yellow'):
    petals = [ball((size * .42, size * .42, size * .16), (size * .5 * math.cos(a), size * .5 * math.sin(a), 0), color, 7, 4) for a in (2 * math.pi * i / 5 for i in range(5))]
    return join(*petals, ball((size * .3, size * .3, size * .2), (0, 0, size * .1), heart, 7, 4))


def pickaxe(side='R'):
    """Held like the hammer."""
    stick = tube([(0, .10, .0), (0, -.30, .0)], .021, 'plank', 7, 4)
    head = tube([(0, -.20, .23), (0, -.285, .12), (0, -.305, 0), (0, -.285, -.12), (0, -.20, -.23)], [.012, .042, .052, .042, .012], '#7fa9c9', 8, 12)
    head.paint(lambda x, y, z: mix('#7fa9c9', 'white', .55 * smooth(.10, .22, abs(z))))
    return gripped((stick + head + ball((.035, .06, .06), (0, -.305, 0), 'yellow', 8, 6)).scale(1.4), STRUCK_AT, side)


def only(shape, bones):
    """The part that hangs on these bones."""
    much = sum(np.asarray(w, float) for b, w in shape.w.items() if b.startswith(bones))
    keep = [k for k, f in enumerate(shape.f) if much[f[0]] > .5]
    out = shape.copy()
    out.f, out.c = [out.f[k] for k in keep], [out.c[k] for k in keep]
    return out


HEAD = ('head', 'eyes', 'smile', 'mouth', 'ear_', 'brow_')


def old(shape):
    """No whiskers, a chipped ear and a crack."""
    shape.drop(lambda p, n: abs(p[0]) > .345 and p[1] < -.35 and .47 < p[2] < .60)
    shape.bend(lambda x, y, z: (x, y, min(z, .965 + .25 * (x - .28)) if x > .1 and z > .9 else z))
    skull = only(shape, ('head',))
    crack = [tube([(x, 0, z) for x, z in line], [.008, .007, .003], '#ab99a4', 4, 2 * len(line), .6, (0, 1, 0)) for line in
             (((-.30, .84), (-.255, .80), (-.265, .76), (-.225, .735)), ((-.255, .80), (-.21, .80)))]
    return shape + drape(join(*crack), skull, lift=.002).bone('head')


def moved(objects, to, of=None):
    """Bring the middle of what stands there to a place."""
    v = solid(objects[0]).v[[i for f in objects[0].data.polygons for i in f.vertices]]
    way = Vector(to) - Vector((v.min(0) + v.max(0)) / 2)
    for o in objects:
        o.matrix_world = Matrix.Translation(way) @ o.matrix_world
    return objects


def bell(size=.34):
    out = ball((size, size, size * .92), (0, 0, 0), 'yellow', 16, 10).fade('#e8a63a', '#ffe79a')
    out += tube([(size * 1.0 * math.cos(a), size * 1.0 * math.sin(a), 0) for a in np.linspace(0, math.tau, 17)], size * .09, '#e8a63a', 6, 17, tips=False)
    return out + ball((size * .16, size * .1, size * .16), (0, -size * .96, -size * .3), 'line', 8, 5) + ball((size * .3, size * .3, size * .16), (0, 0, size * .95), '#e8a63a', 8, 5)


def sleeper():
    """The great one, without its head, around the middle of its place."""
    fur, soft, marks = (STATUES[k] for k in ('fur', 'soft', 'marks'))
    belt = lambda wide, deep, high, at_, rows, ring: ball((high, deep, wide), (0, 0, 0), fur, 36, rows, 2.25).paint(
        lambda x_, y_, z_: marks if any(abs(z_ - k) < .12 for k in ring) else None, crisp=True).turn(0, 90).move(*at_)
    belly, thigh = belt(2.25, 1.62, 1.55, (1.0, .55, 1.02), 44, (-.55, .35, 1.2)), belt(1.15, .95, 1.0, (2.15, -.45, .78), 26, (-.32, .42))
    tail = tube([(3.05, .25, .45), (3.30, -.75, .42), (2.70, -1.75, .40), (1.55, -2.15, .38), (.45, -2.12, .36)], [.42, .46, .46, .44, .36], fur, 14, 34)
    tail.bands(14, lambda along: marks if along > .86 or int(along * 11) % 2 and along > .12 else None)
    paws = join(*[ball((.52, .66, .36), (px, -1.95, .32), soft, 18, 10, 2.3) for px in (-2.05, -.95)])
    toes = drape(join(*[tube([(px + k, -4, .16), (px + k, -4, .44)], .028, STONE['line'], 5, 8) for px in (-2.05, -.95) for k in (-.17, .17)]), paws, lift=.012)
    stone = join(*[shade(part, reach=.9, much=.8, rays=16) for part in (belly, thigh, tail, paws)], toes)      # each alone: soft seams
    stone.tint('#a890a0', lambda x, y, z: .38 * smooth(.9, 0, z))
    return stone + bell(.36).move(-.1, -2.05, .75), belly + thigh


def head(awake, size, at_, gaze):
    """Of a great one, with a tuft of moss between its ears."""
    look = old(in_stone(AWAKE if awake else STONE))
    pose = but(UP, eyes='open', mouth=True, gaze=gaze) if awake else but(UP, eyes='asleep', gaze=gaze)
    skull = moved(posed(only(look, HEAD), pose, 0, 0, 0, 0, size), at_)
    crown, tuft = tree(solid(skull[0])), []
    for k, (dx, dy, wide) in enumerate(((.90, .25, .30), (1.17, .38, .24), (.65, .42, .25), (.99, .58, .26), (1.33, .20, .17), (.47, .18, .15))):
        top = crown.ray_cast(Vector((at_[0] + dx * size / 4.3, at_[1] + dy * size / 4.3, 19)), Vector((0, 0, -1)))[0]
        if top:
            tuft += [ball((wide, wide * .9, wide * .5), tuple(top), MOSS[k % 5], 12, 7).fade('leaf', mix(MOSS[k % 5], 'grass_light', .4))]
            if k in (0, 3):
                tuft.append(blossom(.25 if k else .34, 'white' if k == 0 else 'flower').turn(32, 0, 20 * k).move(top.x, top.y - .1, top.z + wide * .55))
    return [*skull, build(join(*tuft), 'tuft')]


def square(color, head_=None):
    """A cushion of the quilt, bent over what lies below it."""
    out = ball((.335, .335, .11), (0, 0, .03), color, 14, 8, 4.5).fade(mix(color, 'leaf_deep', .45), mix(color, 'grass_light', .25))
    if head_:
        out += blossom(.17, head_, 'yellow' if head_ != 'yellow' else 'orange').move(0, 0, .15)
    return out.bend(lambda x, y, z: (x, y, z - .35 * (x * x + y * y)))


SQUARES = dict(RuinsMoss1=(MOSS[0], None), RuinsMoss2=(MOSS[1], 'flower'), RuinsMoss3=(MOSS[2], None), RuinsMoss4=(MOSS[3], 'white'), RuinsMoss5=(MOSS[4], 'yellow'))


def sunk(pose, x, y, z, turn, size, tilt=(0, 0), look=None):
    """A statue up to its chest in the ground."""
    out = posed(old(look or in_stone()), pose, 0, 0, 0, turn, size)
    for o in out:
        o.matrix_world = Matrix.Translation((x, y, z)) @ Euler([math.radians(a) for a in (*tilt, 0)]).to_matrix().to_4x4() @ o.matrix_world
    return out


# ---- The islet

def wave_of(x, y):
    return .45 * math.sin(x * .55 + 1.2) + .28 * math.sin(x * 1.3 + y * .6) + .25 * math.sin(y * .8 - x * .25)


def far_from(x, y, wide, deep):
    k = math.hypot(x / wide, (y - 7.2) / deep)
    return (1 - k) * (deep + (wide - deep) * min(1, abs(x) / wide))


grass = lambda x, y: far_from(x, y, 10.6, 9.0) + wave_of(x, y) - 2.2 * math.exp(-((x + 7.9) ** 2 + (y + .3) ** 2) / 5) - 2.4 * math.exp(-((x - 8.0) ** 2 + (y + .6) ** 2) / 6) - 1.1 * math.exp(-((x - 1) ** 2 / 20 + (y + 1.6) ** 2 / 1.3)) - 1.8 * math.exp(-((x + 6.3) ** 2 + (y - .8) ** 2) / 1.2)
dry = lambda x, y: far_from(x, y, 12.8, 11.3) + .8 * wave_of(x + .5, y)
wet = lambda x, y: dry(x, y) + .35
EDGE = lambda x: 5.9 + .3 * math.sin(x * .8) + .012 * x * x                  # of the terrace
STEPS, RISE = -5.7, 1.25


def lane(points, wide):
    p = curve(points, 40)
    a, d = p[:-1], p[1:] - p[:-1]
    return lambda x, y: wide - float(np.hypot(*(a + d * np.clip(((np.array([x, y]) - a) * d).sum(1) / (d * d).sum(1), 0, 1)[:, None] - (x, y)).T).min())


LANES = [lane([(.6, -5), (.2, -2.8), (-1.6, -1.4), (-4.3, .2), (STEPS, 2.0), (STEPS, 3.4)], .62), lane([(-1.2, -1.5), (1.5, -1.5), (4.6, -.9), (6.6, -1.4)], .45),
         lane([(-2.6, -.5), (-5.0, -.9), (-7.0, -1.4)], .42)]
paths = lambda x, y: min(joined([l(x, y) for l in LANES]), dry(x, y) - .3)


def high(x, y):
    return .10 * smooth(-.05, .9, wet(x, y)) - .3 * smooth(0, -.5, wet(x, y)) + .16 * smooth(-.04, .22, grass(x, y)) + RISE * smooth(-.1, .5, y - EDGE(x)) * smooth(-.2, .8, grass(x, y))


def meadow(x, y, d):
    patches = .22 * math.sin(x * 1.1 + y * .4) * math.sin(y * 1.3 - x * .3)
    light = mix(mix('grass_deep', 'grass', .25), 'grass_light', smooth(0, 1.6, d) * .55 + patches)
    return mix(light, '#9fc98a', .10)


def ground_layers():
    beach = lambda x, y: mix('sand', '#fff0c8', smooth(0, .6, dry(x, y)))
    worn = lambda x, y, d: mix(beach(x, y), 'sand_wet', .75 * smooth(.28, 0, d) * smooth(-.05, .5, grass(x, y)))
    water = lambda x, y, d: mix(mix('#a8ece0', '#62cfd0', smooth(.1, 1.4, -wet(x, y))), '#48b4cf', smooth(1, 5, -wet(x, y)))
    return [(paths, worn), (grass, meadow), (dry, lambda x, y, d: beach(x, y)), (wet, 'sand_wet'), (lambda x, y: wet(x, y) + .16, 'foam'), (lambda x, y: 1, water)]


def slab(x, y, z, wide, deep, tall, turn=0, seed=0, moss=True):
    """A hewn stone, with a little moss on it."""
    r = np.random.RandomState(seed)
    out = block(wide, deep, tall, 'stone', .11).fade('#a57c60', ('#e6c99f', '#dcbc90', '#ead2ab')[seed % 3]).wobble(.016, .8, seed)
    if moss:
        out += ball((.24, .16, .07), (wide * r.uniform(-.35, .35), -deep * .3, tall), MOSS[seed % 5], 9, 5).fade('leaf', 'grass_light')
    return out.turn(r.uniform(-2, 2), r.uniform(-2, 2), turn).move(x, y, z)


def stairs():
    out = [slab(STEPS + .06 * math.sin(k * 2), 3.95 + .46 * k, -.12 + .21 * k, 2.5 - .06 * k, .74, .40, 2 * (-1) ** k, k, k % 2 == 0) for k in range(7)]
    for side in (-1, 1):
        out += [slab(STEPS + side * 1.52, 4.1 + .95 * k, .0 + .42 * k, .5, .95, .60, 0, 20 + k + side, k == 1) for k in range(3)]
        head_ = ball((.36, .32, .31), (0, 0, .28), 'stone', 14, 9, 2.2) + join(*[loft([np.array([(r * math.cos(t) + k * (.22 + h * .1), r * .6 * math.sin(t), .46 + h) for t in np.linspace(0, math.tau, 8, endpoint=False)]) for r, h in ((.15, 0), (.11, .14), (.02, .27))], 'stone') for k in (-1, 1)])
        out.append(head_.fade('#b08a68', '#ecd3aa').move(STEPS + side * 1.52, 3.95, .56))
    return out


def wall():
    """Of the terrace, low and with gaps, and ivy over it."""
    out, r, x = [], np.random.RandomState(4), -11.0
    while x < 11.5:
        w = r.uniform(.9, 1.6)
        m = x + w / 2
        lean = math.degrees(math.atan(.24 * math.cos(m * .8) + .024 * m))
        if abs(m - STEPS) > 2.0:
            out.append(slab(m, EDGE(m) - .02, .12, w * .99, .66, RISE * r.uniform(.78, .98), lean, int(x * 7 + 90) % 97, False))
            if int(m * 3) % 3 == 0:                                      # a paw is carved into it
                print_ = join(*[patch(oval(px, pz, a_, b_, 10), '#43b1aa', 0) for px, pz, a_, b_ in ((0, -.07, .17, .13), (-.19, .09, .065, .08), (-.065, .16, .065, .085), (.065, .16, .065, .085), (.19, .09, .065, .08))])
                out.append(print_.move(0, -.375).turn(0, 0, lean).move(m, EDGE(m) - .02, .12 + RISE * .5))
            if r.uniform() < .38:
                out.append(slab(m + .1, EDGE(m) + .1, .12 + RISE * .86, w * .8, .5, .42, lean + r.uniform(-6, 6), int(x * 5 + 90) % 97, True))
            if r.uniform() < .62:
                for k in range(int(r.uniform(3, 8))):
                    s_ = r.uniform(.15, .27)
                    out.append(ball((s_, s_ * .7, s_ * .8), (m + r.uniform(-.5, .5), EDGE(m) - .34, RISE * r.uniform(.45, 1.02) + .1), MOSS[k % 5], 8, 5))
        x += w
    return out


def gate(x, y, z):
    """Two posts, and on them a beam with the ears of a cat."""
    post_ = lambda px: join(slab(px, 0, 0, .95, .95, .35, 0, 3), slab(px, 0, .33, .66, .66, 2.0, 0, 4, False), slab(px, 0, 2.3, .9, .85, .3, 0, 5, False))
    beam_ = block(4.3, .8, .55, 'stone', .14, (0, 0, 2.56)).fade('#c79f76', '#efd8b2')
    ear = lambda px, lean: loft([np.array([(r * math.cos(a), .34 * r * math.sin(a), h) for a in np.linspace(0, math.tau, 12, endpoint=False)]) for r, h in ((.74, -.1), (.70, .2), (.50, .7), (.22, 1.2), (.04, 1.36))], '#efe6e0').fade('#cfa97e', '#f1dcb8').turn(0, lean).move(px, 0, 3.05)
    inner = lambda px, lean: patch([(-.42, .1), (.42, .1), (.08, .92), (-.08, .92)], '#57bdb6', 1).turn(0, lean).move(px, -.33, 3.08)
    tiles_ = [block(.3, .06, .3, '#57bdb6', .05, (k * .62, -.42, 2.68)).turn(0, 0, 0) for k in (-2, -1, 1, 2)]
    out = join(post_(-1.6), post_(1.6), beam_, ear(-1.35, -10), ear(1.35, 10), inner(-1.35, -10), inner(1.35, 10), *tiles_, ball((.3, .12, .3), (0, -.4, 2.84), 'yellow', 12, 8))
    vines = []
    for px, n in ((-1.95, 4), (-.6, 2), (.5, 3), (1.8, 5)):
        vines += [ball((.17, .13, .13), (px + .1 * math.sin(k * 2), -.44, 2.62 - .24 * k), MOSS[k % 5], 8, 5) for k in range(n)]
        vines.append(blossom(.12, 'flower').turn(80).move(px, -.6, 2.5))
    return join(out, *vines).move(x, y, z)




# ---- Where everything is. Of each ruin: its place, the disc that tells how far it is, and where cats dig, the player's
# own first. The last two come out of the mist later.

RUINS = [
    ('Sleeper', (0, 2.0, .34), (1.0, -2.5, .6), ((-3.35, -.9), (3.35, -1.5), (5.2, -.5), (-4.5, .5), (-2.1, -1.9), (6.0, 1.3))),
    ('Found', (-7.7, .5, .02), (-7.7, .5, 4.0), ((-5.6, -.9), (-9.6, -.5), (-8.7, -1.5), (-7.1, -1.9), (-5.2, .5), (-9.9, .9))),
    ('Sunk', (7.8, .1, .05), (7.8, .1, 3.7), ((5.75, -.8), (9.9, -1.0), (6.5, -2.1), (8.9, -2.1), (5.3, .4), (7.7, -2.7))),
    ('Gate', (STEPS, 7.3, RISE + .2), (STEPS, 6.3, 2.4), ((-7.3, 6.4), (-4.1, 6.5), (-8.1, 7.5), (-3.5, 7.6), (-8.6, 6.6), (-2.9, 6.7))),
    ('Far', (4.5, 8.75, RISE + .1), (4.5, 7.2, 1.5), ((2.0, 7.2), (6.9, 7.3), (1.4, 8.2), (7.4, 8.3), (3.1, 6.7), (5.9, 6.7)))]
MISTY = ('Gate', 'Far')


def isle(standing):
    """All that never moves. Who stands on it throws shadows there."""
    still = []

    def put(shape, x, y, turn=0, size=1, z=0.0):
        still.append(shape.copy().scale(size).turn(0, 0, turn).move(x, y, high(x, y) + z))
    for x, y, t, s, lean in ((-9.7, 2.9, 100, 1.2, .6), (9.9, 2.7, 10, 1.25, .5), (9.0, 4.4, 60, 1.0, .5)):
        put(palm(3.2, lean, int(x) + 20), x, y, t, s)
    for i, (x, y, s) in enumerate(((-8.4, 4.2, 1.25), (-3.1, 4.9, .9), (6.6, 4.5, 1.15), (7.7, 3.9, .9), (-8.0, 2.9, .7), (2.6, 7.6, 1.0), (-9.0, 7.4, 1.3), (-2.4, 7.2, .9))):
        put(bush(i, ('white', 'flower', 'yellow')[i % 3]), x, y, i * 77, s)
    for i, (x, y, s) in enumerate(((-4.4, -3.1, .8), (9.9, -.9, .8), (-9.7, -1.3, .9), (3.6, -3.2, .55))):
        put(rock(i), x, y, i * 90, s)
    for i, (x, y) in enumerate(((.45, -3.7), (.2, -2.9), (-.75, -2.05), (-1.9, -1.3), (-3.1, -.55), (-4.3, .25), (-5.2, 1.15), (-5.65, 2.1), (-5.7, 3.0))):
        put(path_stone(i), x, y, i * 50, .95)
    # What fell of a pillar
    drum = spin(((.5, 0), (.55, .05), (.55, .62), (.5, .68)), 'stone', 16).fade('#b08a68', '#efd8b2')
    for x, y, t, s in ((6.6, 3.2, 0, 1), (7.5, 2.75, 0, .8)):
        put(drum + ball((.3, .3, .1), (.1, -.1, .68), 'bush', 9, 5).fade('leaf', 'grass_light'), x, y, t, s)
    put(drum.copy().turn(90, 0, 30), -2.9, 4.2, 0, .8, .42)
    still += stairs() + wall()
    r, tufts = np.random.RandomState(8), []
    while len(tufts) < 130:
        x, y = r.uniform(-9.5, 9.5), r.uniform(-2.5, 10)
        if grass(x, y) > .3 and paths(x, y) < -.25 and not (-3 < x < 5 and .5 < y < 5.2) and abs(y - EDGE(x)) > .7 and not (abs(x - STEPS) < 2 and y > 4):
            tuft = flower(('white', 'flower', 'yellow')[len(tufts) % 9 // 3], 0, 0, .16, .10, len(tufts)) if len(tufts) % 3 == 0 else join(
                *[tube([(k * .03, 0, 0), (k * .06, 0, .13), (k * .11, -.02, .19)], [.024, .018, .004], 'bush', 4, 3).fade('bush', 'grass_light') for k in (-1, 0, 1)])
            tufts.append(tuft.scale(1.35).move(x, y, high(x, y)))
    dais = cushion(oval(1.3, 2.0, 4.5, 3.05, 48), .34, 'stone', .12, 3).fade('#a57c60', '#dfc096')
    dais.tint('#8cc653', lambda x, y, z: .5 * smooth(.1, .9, math.sin(x * 1.9 + y) * math.cos(y * 1.7 - x * .6)) * (z > .3))
    for k in range(34):
        t = math.tau * k / 34
        if k % 7 != 3:
            still.append(block(.52, .24, .07, ('#57bdb6', '#57bdb6', '#f1d27c')[k % 3], .04).turn(0, 0, math.degrees(math.atan2(2.72 * math.cos(t), -4.14 * math.sin(t)))).move(1.3 + 4.14 * math.cos(t), 2.0 + 2.72 * math.sin(t), .32))
    soil = land((-15, -9, 15, 15), .3, ground_layers(), high)
    shade(soil, still + [dais] + standing, None, 1.2, .8, 16)
    shade(dais, standing, None, 1.0, .8, 16)
    shadows = tree(join(*still, *standing))
    suns = [(SUN + Vector(r.normal(0, .05, 3))).normalized() for _ in range(5)]
    known = {}

    def dark(x, y, z):
        key = round(x, 2), round(y, 2)
        if key not in known:
            known[key] = sum(shadows.ray_cast(Vector((x, y, z + .04)), way, 14)[0] is not None for way in suns) / len(suns)
        return .42 * known[key]
    for one in (soil, dais):
        one.tint('#7d7390', dark)
    dune = ball((1.75, 1.35, .42), (7.75, .0, .02), 'sand', 26, 8).wobble(.03, .9, 3).fade('sand_wet', '#fff0c8')
    dune += join(*[ball((s, s * .8, s * .6), (x, y, .12), 'sand', 9, 6) for x, y, s in ((6.1, -1.1, .24), (9.4, -.8, .2), (6.5, -1.4, .14))])
    sea = Shape([(-60, -60, -.02), (60, -60, -.02), (60, -8.95, -.02), (-60, -8.95, -.02)], [(0, 1, 2, 3)], '#48b4cf')
    sides = [Shape([(a, -8.95, -.02), (b, -8.95, -.02), (b, 40, -.02), (a, 40, -.02)], [(0, 1, 2, 3)], '#48b4cf') for a, b in ((-60, -14.9), (14.9, 60))]
    rings = [tube([(.55 + r_ * math.cos(t), -8.75 + r_ * .62 * math.sin(t), .01) for t in np.linspace(a0, a1, 15)], [.01] + [.035] * 6 + [.01], 'foam', 4, 15, .25, tips=False) for r_, a0, a1 in ((1.55, 3.3, 6.1), (1.95, 3.7, 5.0), (1.95, 5.4, 6.3), (1.6, .2, 1.2))]
    waves = [tube([(x + .5 * k, y + .1 * abs(math.sin(math.pi * k)), .02) for k in np.linspace(-1.5, 1.5, 25)], [.012] + [.035] * 8 + [.012], 'foam', 4, 25, .25, tips=False) for x, y in ((-3.6, -7.6), (-2.0, -10.6), (5.6, -6.3), (-7.6, -5.2), (4.4, -11.6), (9.2, -4.9))]
    pads = [spin(((.01, .0), (s_, .0), (s_, .03), (.01, .04)), 'leaf', 14).fade('bush', 'grass_light').move(x, y, .01) for x, y, s_ in ((-3.9, -9.4, .5), (-3.1, -9.0, .34), (-4.6, -8.9, .3))] + [blossom(.42, 'flower').move(-3.9, -9.4, .12)]
    ship = boat().scale(1.45).turn(0, 4, 28).move(-1.9, -4.15, .05)
    bather = sunk((MOVES['sit'][0], .3), 0.7, -8.3, -1.72, 14, 3.0, (-6, 12), in_stone())
    return [join(soil, dais, *still, *tufts, dune, sea, *sides, *rings, *waves, *pads, ship), *bather]


def mist():
    """Around what nobody has seen yet."""
    r, puffs = np.random.RandomState(2), []
    lump = join(*[ball((s, s * .96, s * .76), (x, y, z), 'white', 9, 6) for x, y, z, s in ((0, 0, .50, .86), (.78, .12, .34, .62), (-.74, .05, .36, .66), (.22, -.52, .28, .56), (-.28, .52, .42, .64))])
    lump.paint(lambda x, y, z: mix('#f0cfc4', '#fffaf2', smooth(-.2, .85, z)))
    for i in range(62):
        x, y = (r.uniform(-11.5, 11.5), r.uniform(8.6, 13.5)) if i < 30 else (r.uniform(-11, 11), r.uniform(13, 25))
        if not (abs(x - STEPS) < 2.4 and y < 10.2 or abs(x - 4.6) < 2.9 and y < 10.6):
            puffs.append(lump.copy().scale(r.uniform(1.0, 1.9) * (1 if i < 30 else 1.6)).turn(0, 0, r.uniform(0, 360)).move(x, y, high(0, 9) + r.uniform(-.6, .2) - .1))
    for _ in range(46):                                              # high windows see far
        x, y = r.uniform(-15, 15), r.uniform(12.5, 27)
        puffs.append(lump.copy().scale(r.uniform(2.0, 3.2)).turn(0, 0, r.uniform(0, 360)).move(x, y, high(0, 9) - 1.2 + .08 * (y - 12)))
    return join(*puffs)


def write(name, things):
    """As one body; some of them may be posed already."""
    objects = [build(one, name) if isinstance(one, Shape) else one for one in things]
    for o in objects:
        o.data.transform(o.matrix_world)
        o.matrix_world = Matrix()
    bpy.context.view_layer.update()
    bpy.ops.object.select_all(action='DESELECT')
    for o in objects:
        o.select_set(True)
    bpy.context.view_layer.objects.active = objects[0]
    if len(objects) > 1:
        bpy.ops.object.join()
    whole = objects[0]
    whole.name = whole.data.name = name
    for layer in list(whole.data.uv_layers):
        whole.data.uv_layers.remove(layer)
    export([whole], os.path.join(TARGET, name + '.glb'))
    print(f'{name}: {sum(len(f.vertices) - 2 for f in whole.data.polygons)} triangles', flush=True)
    bpy.data.objects.remove(whole)


def quilted(shape, rays):
    """Squares where these rays, from a point along a way, meet the shape: place, and angles of what lies flat on it."""
    surface, out = tree(shape), []
    for start, way in rays:
        way = Vector(way).normalized()
        at_, normal, _, _ = surface.ray_cast(Vector(start) - way * 6, way)
        if at_:
            a, b, c = normal.x, normal.z, normal.y
            out.append(((at_.x, at_.z, at_.y), (math.degrees(math.atan2(c, b)), 0, -math.degrees(math.asin(max(-1, min(1, a)))))))
    return out


def over_sleeper(i, j):
    angle = math.radians(-70 + 33 * j)
    way = Vector((0, -math.sin(angle), -math.cos(angle)))
    return (-.42 + .68 * i, .45, .95), way


def over_statue(size):
    """From its forehead down its back; the face looks out."""
    return [((.26 * size * x, -.05 * size, size * .55), (-.35 * x, .55 - .5 * k, -1)) for k in range(3) for x in (-1, 0, 1)]


def node(name, at_, **more):
    return {'Name': name, 'Transform': {'Position': [round(float(c), 3) for c in at_]}, **more}


def body(name, mesh=None, **more):
    return {'Name': name, 'MeshRenderer': {'Mesh': mesh or name, 'Materials': ['Scenery']}, **more}


def place(squares):
    r, ruins = np.random.RandomState(5), []
    for number, (name, base, mark, slots) in enumerate(RUINS, 1):
        off = lambda x, y, z: (x - base[0], z - base[2], y - base[1])
        size = 1 if name in ('Sleeper', 'Far') else .72
        quilt = [{'Name': f'Moss{i + 1}', 'Transform': {'Position': [round(c, 3) for c in at_], 'Angles': [round(c, 1) for c in angles], 'Scale': [size] * 3},
                  'MeshRenderer': {'Mesh': f'RuinsMoss{(i * 2 + i // 5 * 3) % 5 + 1}', 'Materials': ['Scenery']}} for i, (at_, angles) in enumerate(squares[name])]
        asleep = [body('Asleep', f'Ruins{name}')]
        awake = [body('Awake', f'Ruins{name}Awake', Active=False)]
        if name == 'Sleeper':
            asleep = [body('Body', 'RuinsSleeper'), {'Name': 'Asleep', 'Children': [body('Head', 'RuinsSleeperHead'), body('Napper', 'RuinsNapper')]}]
            awake = [{'Name': 'Awake', 'Active': False, 'Children': [body('Head', 'RuinsSleeperAwake'), body('Napper', 'RuinsNapperAwake'), body('Fold', 'RuinsFold')]}]
        fog = [{'Name': 'Mist', 'Active': False, 'Children': [
            {'Name': f'Puff{k}', 'Transform': {'Position': [round(c, 2) for c in off(base[0] + dx, base[1] + dy, base[2] + dz)], 'Angles': [0, round(r.uniform(0, 360)), 0], 'Scale': [s] * 3},
             'MeshRenderer': {'Mesh': 'Myst', 'Materials': ['Scenery']}} for k, (dx, dy, dz, s) in enumerate(
                ((-1.6, -1.2, -.3, 1.0), (0, -1.5, -.3, 1.05), (1.5, -1.2, -.3, 1.0), (-2.4, -.3, -.1, 1.15), (2.4, -.3, -.1, 1.15), (-.9, -.6, .3, 1.0), (.9, -.6, .2, 1.0)))]}] if name in MISTY else []
        stands = [node(f'{i:02}', off(x, y, max(high(x, y), .34 if math.hypot((x - 1.3) / 4.5, (y - 2) / 3.05) < 1 else 0)), ) for i, (x, y) in enumerate(slots)]
        ruins.append({'Name': f'Ruin{number}', 'Transform': {'Position': [round(c, 3) for c in (base[0], base[2], base[1])]}, 'Children': [
            {'Name': 'Statue', 'Children': [*asleep, *awake, {'Name': 'Quilt', 'Children': quilt}]}, *fog, node('Mark', off(*mark)), *stands]})
    tree_ = {'Name': 'SearchEventField', 'Transform': {'Position': [600, 0, 0]}, 'SearchEventField': {
        'ruinsPositionList': [f'./Ruins/Ruin{n + 1}' for n in range(len(RUINS))], 'Sleeper': './Ruins/Ruin1/Statue', 'poolPosition': './Pool', 'Eye': './Eye', 'avatarTemplate': 'SearchEventAvatar', 'nameTagTemplate': 'SearchEventNameTag'}, 'Children': [
            {'Name': 'Eye', 'Transform': {'Angles': [36, 0, 0]}, 'Camera': {'Orthographic': True, 'OrthographicSize': 5.9, 'NearPlane': 1, 'FarPlane': 90, 'Clearing': 'Color', 'Background': [.984, .914, .871, 1], 'KeepsStill': True, 'Depth': 1}},
            body('Isle', 'RuinsIsle'), body('Mist', 'RuinsMist'), {'Name': 'Ruins', 'Children': ruins}, node('Pool', (0, -30, 0))]}
    with open(os.path.join(TARGET, 'SearchEventField.template'), 'w') as file:
        file.write(json.dumps([tree_]).replace('{"Name": ', '\n{"Name": ').replace('[\n', '[', 1) + '\n')


def main():
    kit.FINE = .8
    quiet, glad = but(SIT, eyes='asleep', gaze=(10, 0, 6)), (MOVES['wave'][0], .36)
    stone, thick = sleeper()
    found = sunk(quiet, 0, 0, 0, 22, 2.6)
    buried = sunk(quiet, 0, 0, -1.1, -16, 3.3, (-8, -8))
    portal = gate(0, 0, 0).scale(.84)
    far_ = head(False, 4.7, (0, 0, .0), (0, 0, -8))
    great = head(False, 4.3, (-1.45, -1.0, 1.85), (9, 7, -10))
    rays = {'Sleeper': [over_sleeper(i, j) for i in range(5) for j in range(5)], 'Found': over_statue(2.6), 'Sunk': [((x, y, z - 1.1), w) for (x, y, z), w in over_statue(3.3)],
            'Gate': [((x, 0, z), (0, 1, 0)) for z in (2.4, 1.5, .8) for x in (-1.36, 1.36)] + [((x, 0, 2.42), (0, 1, 0)) for x in (-.8, -.2, .4, .9)], 'Far': [((.62 * x, -.5 + .55 * k, 0), (0, .25, -1)) for k in range(3) for x in (-1, 0, 1)]}
    solids = {'Sleeper': thick, 'Found': solid(found[0]), 'Sunk': solid(buried[0]), 'Gate': portal, 'Far': solid(far_[0])}
    place({name: quilted(solids[name], rays[name]) for name, *_ in RUINS})
    if sys.argv[-1] == 'place':
        return
    kit.FINE = .7
    write('RuinsMist', [mist()])
    if sys.argv[-1] == 'mist':
        return
    kit.FINE = .8
    at_ = {name: base for name, base, *_ in RUINS}
    standing = [Shape(s.v, s.f).move(*at_[name]) for name, s in (*solids.items(), ('Sleeper', solid(great[0])))]
    write('RuinsIsle', isle(standing))
    kit.FINE = 1
    for name, (color, flower_) in SQUARES.items():
        write(name, [square(color, flower_)])
    write('RuinsSleeper', [stone])
    nose = tree(solid(great[0])).ray_cast(Vector((-2.02, -9, 1.06)), Vector((0, 1, 0)))[0]
    on_nose = butterfly('orange', 'yellow')[0].bend(lambda a, b, c: (a * .82, b, c + .75 * abs(a))).scale(1.25).turn(34, 0, 24).move(nose.x, nose.y - .04, nose.z + .08)
    write('RuinsSleeperHead', [*great, on_nose])
    write('RuinsSleeperAwake', head(True, 4.3, (-1.45, -1.0, 2.35), (-8, -5, -4)))
    coal = cats.cat(**cats.CATS['coal'])
    write('RuinsNapper', posed(coal, (MOVES['sleep'][0], .25), 2.3, .7, 2.68, 38, 1.3))
    write('RuinsNapperAwake', posed(coal, (MOVES['cheer'][0], .27), 2.3, .7, 2.66, 10, 1.3))
    fold = [block(1.7 - .06 * k, 1.15, .2, MOSS[k], .09, (4.4, -1.2, .02 + .19 * k)) for k in range(4)]
    write('RuinsFold', [join(*fold, *[blossom(.2, c).move(4.4 + dx, -1.2 + dy, .84) for c, dx, dy in (('white', -.4, .1), ('flower', .1, -.25), ('yellow', .45, .2))])])
    write('RuinsFound', found)
    write('RuinsFoundAwake', sunk((MOVES['sit'][0], .3), 0, 0, 0, 22, 2.6, look=in_stone(AWAKE)))
    write('RuinsSunk', buried)
    write('RuinsSunkAwake', sunk(glad, 0, 0, -1.1, -16, 3.3, (-8, -8), in_stone(AWAKE)))
    write('RuinsGate', [portal.copy().tint('#a890a0', lambda x, y, z: .22)])
    write('RuinsGateAwake', [portal, *[blossom(.3, ('white', 'flower', 'yellow')[k % 3]).turn(78).move(-1.5 + .5 * k, -.42, 2.72 + .08 * math.sin(k * 2)) for k in range(7)]])
    write('RuinsFar', far_)
    write('RuinsFarAwake', head(True, 4.7, (0, 0, .5), (0, 0, -4)))
    clear()
    wardrobe.write('RuinsPickaxe', pickaxe())


if __name__ == '__main__':
    clear()
    main()
