"""Grandmother's attic, where players open boxes with clothes: `blender -b -P attic.py -- PICTURE room|view`,
and its boxes with `-- FOLDER boxes`."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import cat as cats  # noqa: E402
import kit  # noqa: E402
from things import *  # noqa: E402,F403
from partner import *  # noqa: E402,F403
import wardrobe  # noqa: E402

PLUM, BROWN, HONEY, ROSE, MINT, DUSK = '#7d4b4e', '#a9694b', '#ffd98a', '#f58fa0', '#7fd0b4', '#8a78b4'
GOLD, CREAM = '#ffcf5a', '#fff3d8'


# ---- boxes

def ribbon_bow(color, size=1.0):
    loop = ball((.13, .055, .085), (.13, 0, .06), color, 14, 8).bend(lambda x, y, z: (x, y, .06 + (z - .06) * (.45 + 4.2 * max(0, x))))
    tail = tube([(.02, -.03, .04), (.12, -.08, .02), (.20, -.12, .01)], [.035, .05, .055], color, 6, 5, .35)
    return (loop + loop.mirrored() + tail + tail.mirrored() + ball((.055, .06, .055), (0, -.01, .055), mix(color, 'red', .25), 10, 6)).scale(size)


def hat_box(color, ribbon, trim=None, opened=False):
    """Round; those that may hold a dress are taller, with gold at the edges and a star."""
    r, h = (.47, .50) if trim else (.46, .36)
    body = spin(((.0, 0), (r - .03, 0), (r, .03), (r, h), (r - .035, h), (r - .035, h - .10), (.0, h - .10)), color, 36)
    stripe = lambda x, y, z: mix(color, 'white', .88) if int((math.atan2(x, -y) + 9) / (math.pi / 12)) % 2 and math.hypot(x, y) > r - .02 else None
    body.paint(stripe, crisp=True)
    lid = spin(((.0, 0), (r + .035, 0), (r + .045, .02), (r + .045, .10), (r + .02, .135), (.0, .15)), mix(color, 'white', .16), 36)
    parts = [body]
    if trim:
        parts += [spin(((r + .002, z), (r + .022, z + .01), (r + .022, z + .04), (r + .002, z + .05)), trim, 36) for z in (.015, h - .19)]
        lid.paint(lambda x, y, z: trim if math.hypot(x, y) > r + .03 and z < .04 else None)
        parts.append(wardrobe.star_shape(.135, trim).scale(1, .55, 1).move(0, -r - .02, h * .48))
    band = board(oblong(.12, h, .02), .02, ribbon, .008).move(0, -r - .004, h / 2)
    if opened:
        lid = lid.turn(-68, 0, 0).move(.13, r * .80, .40)
        rr = np.random.RandomState(3)
        paper = [ball((.15, .13, .11), (.27 * math.cos(a), .27 * math.sin(a), h - .03 + rr.uniform(-.02, .04)), 'white', 6, 4).wobble(.03, .3, i) for i, a in enumerate(np.linspace(0, 6.28, 9)[:-1])]
        parts += [*paper] + ([] if trim else [band])
        return shade(join(*parts) + lid, reach=.35)
    cross = join(block(.12, 2 * r + .10, .02, ribbon, .006, (0, 0, .135)), block(2 * r + .10, .12, .02, ribbon, .006, (0, 0, .135)))
    edge = board(oblong(.12, .11, .01), .02, ribbon, .006).move(0, -r - .05, .055)
    lid += cross + edge + ribbon_bow(ribbon, 1.25 if trim else 1.05).move(0, -.06, .15)
    if not trim:
        parts.append(band)
    return shade(join(*parts) + lid.turn(0, 0, 0).move(0, 0, h), reach=.35)


COLORS = (('Rose', ROSE, CREAM), ('Mint', MINT, '#ff9f6a'), ('Blue', '#7fb6ec', '#ffd45e'))


def boxes(folder):
    for name, color, ribbon in COLORS:
        for kind, trim in (('Box', None), ('BoxStar', GOLD)):
            for opened in (False, True):
                clear()
                build(hat_box(color, ribbon, trim, opened), name)
                preview(os.path.join(folder, f'{kind}{name}{"Open" if opened else ""}.png'), (0, 0, .43), 1.46, 17, size=(300, 300), samples=24, flat=True, cut_out=True)


# ---- the room

def planks_wall(x0, x1, z0, z1, y, wide=.42, color=BROWN, seed=0):
    r, out, x = np.random.RandomState(seed), [], x0
    while x < x1:
        w = wide * r.uniform(.85, 1.15)
        shade_ = mix(color, r.choice((PLUM, '#c88a5c')), r.uniform(0, .35))
        out.append(block(w - .015, .08, z1 - z0, shade_, .02, (x + w / 2, y, z0), levels=(.5, 1.2, 2.0)))
        x += w
    return join(*out)


def mirror():
    """Its frame has ears."""
    def loop(rx, rz, y, n=44):
        return np.array([(rx * math.cos(a), y, rz * math.sin(a)) for a in (-2 * math.pi * i / n for i in range(n))])
    frame = loft([loop(.66, .92, .04), loop(.66, .92, -.03), loop(.72, .98, -.08), loop(.78, 1.04, -.08), loop(.82, 1.08, -.03), loop(.82, 1.08, .05)], GOLD, (False, False))
    frame.f = [f[::-1] for f in frame.f]
    frame.fade('stripe', '#ffe79a')
    ears = []
    for s in (-1, 1):
        ear = board(rounded([(-.25, -.12), (.25, -.12), (0, .40)], .09, 6), .13, GOLD, .05).fade('#ffc95a', '#ffe79a')
        inner = board(rounded([(-.14, 0), (.14, 0), (0, .25)], .06, 5), .02, ROSE, .01).move(0, -.12)
        ears.append((ear + inner).turn(0, 25 * s, 0).move(.42 * s, .03, .93))
    knobs = [ball((.06, .05, .06), (s * .82, -.06, 0), ROSE, 10, 7) for s in (-1, 1)]
    legs = [tube([(s * .86, .03, .12), (s * .90, .05, -.45), (s * .78, .05, -1.14)], [.05, .05, .055], 'trunk', 8, 8) for s in (-1, 1)]
    feet = [tube([(s * .80, -.30, -1.17), (s * .78, 0, -1.08), (s * .78, .26, -1.17)], .05, 'trunk', 8, 6) for s in (-1, 1)]
    glass = loft([loop(.67, .93, .03), loop(.40, .60, .03), loop(.02, .03, .03)], DUSK, (False, True))
    glass.f = [f[::-1] for f in glass.f]
    glass.paint(lambda x, y, z: mix(mix('#a894d8', '#ffd9b8', smooth(-.9, .5, z + x * .3)), 'white', .30 * smooth(.12, .0, abs(x * .8 + z * .55 - .42) - .07) + .45 * smooth(.7, 0, math.hypot(x, z - .1))))
    return shade(join(frame, *ears, *knobs, *legs, *feet), ground=None, reach=.3) + glass


def suitcase(w, d, h, color, band):
    out = block(w, d, h, color, .06).fade(mix(color, PLUM, .4), color)
    out += join(*[block(.07, d + .02, h + .015, band, .02, (x, 0, 0)) for x in (-w * .3, w * .3)])
    grip = tube([(-.10, -d / 2 - .01, h * .6), (-.08, -d / 2 - .06, h * .72), (.08, -d / 2 - .06, h * .72), (.10, -d / 2 - .01, h * .6)], .02, band, 6, 8)
    return out + grip


def dummy():
    """A tailor's, with a measuring tape."""
    body = spin(((.06, .62), (.17, .66), (.22, .80), (.17, .98), (.21, 1.16), (.20, 1.28), (.08, 1.36), (.07, 1.42), (.0, 1.43)), '#f3d9bd', 20).bend(lambda x, y, z: (x, y * .75, z))
    stand = tube([(0, 0, 0), (0, 0, .66)], .03, 'trunk', 8, 3) + join(*[tube([(0, 0, .10), (.22 * math.cos(a), .22 * math.sin(a), .0)], .028, 'trunk', 7, 3) for a in (.5, 2.6, 4.7)])
    tape = tube([(.12, -.10, 1.34), (.10, -.17, 1.1), (.15, -.17, .85), (.12, -.19, .70)], .03, GOLD, 6, 10, .25, (0, 1, 0)) + tube([(-.12, -.10, 1.34), (-.11, -.17, 1.12), (-.09, -.17, .95)], .03, GOLD, 6, 8, .25, (0, 1, 0))
    knob = ball((.045, .045, .05), (0, 0, 1.46), 'trunk', 9, 6)
    return body + stand + tape + knob


def mouse():
    out = ball((.10, .12, .09), (0, 0, .09), '#cfc0c8', 12, 8) + ball((.065, .07, .06), (0, -.12, .13), '#d8cad2', 12, 8)
    for s in (-1, 1):
        out += ball((.042, .015, .042), (s * .055, -.10, .195), ROSE, 10, 6) + ball((.010, .010, .013), (s * .028, -.182, .145), 'eye', 6, 5)
    return out + ball((.014, .012, .012), (0, -.195, .125), 'nose', 6, 5)


POSES = dict(looks=but(UP, gaze=(-3, 4, 20), paw_R=((.02, -.30, .42), (-80, 0, -10)), paw_L=((.05, -.22, .28), (-55, 0, 10)), eyes='open', mouth=True, ears=(-6, -6)),
             shows=but(UP, gaze=(-5, -6, -4), paw_L=((.24, -.10, .50), (-80, 0, -30)), paw_R=((-.10, -.14, .30), (-50, 0, -30)), eyes='happy', mouth=True),
             star=but(JOY, gaze=(-7, 5, 0), paw_L=((.27, -.08, .62), (-80, 0, -20)), paw_R=((-.16, -.16, .34), (-50, 0, -30))),
             claps=but(TOGETHER, gaze=(2, 4, -8)), waits=but(SIT, eyes='open', gaze=(2, 6, 8)))


def kitty(look, pose, at, turn=0, size=1.0, wear=(), flat=1.0, tint=None):
    name = f'{look}{pose}{at[0]}'
    rig = skeleton(name, BONES)
    act(rig, name, 1, lambda t: acted((0, POSES[pose]), (1, POSES[pose]))(0), 30, GROWING, JUMPING)
    for shape in [cats.cat(**cats.CATS[look])] + [w() for w in wear]:
        if tint:
            shape.tint(*tint)
        obj = build(shape, look, rig)
        still = frozen(obj, name, 0, at, turn, size)
        if flat != 1:
            still.matrix_world = Matrix.Translation(at) @ Matrix.Scale(flat, 4, (0, 1, 0)) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Scale(size, 4)
        bpy.data.objects.remove(obj)


def shines(shape, name):
    """Light itself, whatever stands before the sun."""
    obj = build(shape, name)
    m = bpy.data.materials.new(name)
    m.use_nodes = True
    m.node_tree.nodes.clear()
    glow, color, end = (m.node_tree.nodes.new(n) for n in ('ShaderNodeEmission', 'ShaderNodeVertexColor', 'ShaderNodeOutputMaterial'))
    color.layer_name = 'Color'
    m.node_tree.links.new(color.outputs[0], glow.inputs[0])
    m.node_tree.links.new(glow.outputs[0], end.inputs[0])
    obj.data.materials.clear()
    obj.data.materials.append(m)


def room(guests):
    """The cupboard of the game stands at its left."""
    clear()
    wall = planks_wall(-7.0, 4.4, -.1, 6.4, 1.30)
    floor = join(*[block(.55, 13.6, .06, mix('#c98a5a', PLUM, .10 * (i % 3)), .02, (-7.0 + .56 * i, -5.4, -.06), levels=()) for i in range(21)])
    skirting = block(12, .06, .20, PLUM, .02, (-1.2, 1.22, 0))
    # the roof comes down at the side
    roof = tube([(4.6, .9, 1.02), (1.72, .9, 3.9)], .13, PLUM, 8, 3)
    slope = Shape([(6.3, 1.28, -.55), (-.6, 1.28, 6.35), (-.6, -1.0, 6.35), (6.3, -1.0, -.55)], [(3, 2, 1, 0), (0, 1, 2, 3)], mix(PLUM, BROWN, .35))
    sky = cushion(oval(0, 0, .38, .38, 30), .03, '#ffe6a0', .01).turn(90).paint(lambda x, y, z: mix('#ffb487', '#fff2b8', smooth(-.3, .3, z)))
    frame = tube([(.42 * math.cos(a), -.03, .42 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 30)], .055, CREAM, 8, 40, tips=False) + block(.045, .04, .80, CREAM, .01, (0, -.03, -.40)) + block(.80, .04, .045, CREAM, .01, (0, -.03, -.02))
    things = [wall, floor, skirting, roof, slope]
    put = lambda shape, x, y, z=0, turn=0, size=1: things.append(shape.scale(size).turn(0, 0, turn).move(x, y, z))
    shines(sky.scale(.92).move(1.98, 1.20, 2.22), 'evening')
    put(frame, 1.98, 1.20, 2.22, 0, .92)
    put(suitcase(.78, .46, .30, '#d9735f', GOLD), 2.98, .80, 0, -6)
    put(suitcase(.62, .40, .24, '#6fa9c9', CREAM), 2.94, .80, .30, 8)
    put(hat_box(MINT, '#ff9f6a'), 2.92, .78, .54, -12, .52)
    put(dummy(), -.55, .84, 0, 0, 1.05)
    # seen only beside the cupboard
    put(suitcase(.90, .50, .34, '#8a78b4', GOLD), -5.3, .75, 0, 5)
    put(hat_box('#7fb6ec', '#ffd45e'), -5.25, .75, .34, 5, .7)
    put(hat_box(ROSE, CREAM), -6.2, .72, 0, 5, .8)
    rug = [cushion(oval(0, 0, a, a * .74, 40), h, c, .01) for a, h, c in ((1.50, .014, CREAM), (1.42, .020, ROSE), (1.10, .026, CREAM), (1.02, .032, '#e8788c'))]
    things.append(join(*rug).move(1.45, -.30, 0))
    pouf = ball((.52, .52, .15), (0, 0, .15), DUSK, 28, 10, 3.2).paint(lambda x, y, z: mix(DUSK, 'white', .22) if int((math.atan2(x, y) + 9) / (math.pi / 8)) % 2 else None)
    pouf += tube([(.52 * math.cos(a), .52 * math.sin(a), .05) for a in np.linspace(0, 2 * math.pi, 30)], .03, GOLD, 6, 40, tips=False)
    things.append(pouf.move(2.12, -.42, .03))
    button = spin(((.0, 0), (.10, 0), (.115, .015), (.10, .035), (.08, .022), (.0, .022)), GOLD, 20) + join(*[ball((.014, .014, .006), (x, y, .024), 'line', 6, 4) for x in (-.026, .026) for y in (-.026, .026)])
    things.append((mouse() + button.scale(.9).turn(74, 0, 0).move(.0, -.20, .09)).scale(1.25).turn(0, 0, 18).move(.84, -.62, .0))
    things.append(mouse().scale(1.0).turn(0, 0, -26).move(.44, -.42, .0))
    build(shade(join(*things), ground=0, reach=.5, much=.8, rays=26), 'room')
    build(mirror().turn(0, 0, 7).move(1.00, .62, 1.20), 'mirror')
    if guests:
        wears = [wardrobe.boa, wardrobe.top_hat]
        kitty('amber', 'shows', (.98, .44, .42), -4, 1.10, wears, .30, ('#fff0e4', .16))
        kitty('amber', 'looks', (2.12, -.44, .31), -14, 1.16, [cats.scarf])
        kitty('snow', 'claps', (-.55, -.10, .0), 26, .98, [lambda: wardrobe.bow('red')])
        for k, (color, ribbon, trim) in enumerate(((MINT, '#ff9f6a', GOLD), (ROSE, CREAM, None), ('#7fb6ec', '#ffd45e', GOLD))):
            build(hat_box(color, ribbon, trim, k == 0).turn(0, 0, 10).move(-1.75 - .95 * (k % 2), .30 - .2 * k, .52 * (k == 2)), 'box')


PICTURES = dict(room=(False, (-.9, 0, 1.02), 9.0, (2304, 1296)), view=(True, (.52, 0, 1.27), 6.6, (1440, 640)))

if __name__ == '__main__':
    target, what, *quick = sys.argv[sys.argv.index('--') + 1:]
    kit.FINE = 1.25
    if what == 'boxes':
        boxes(target)
    else:
        guests, at, wide, size = PICTURES[what]
        room(guests)
        preview(target, at, wide, 11, size=[n // 2 for n in size] if quick else size, samples=8 if quick else 36, sky='#5b3a44')
