"""What the player's cat is put together from: `blender -b -P wardrobe.py` writes its parts and its clothes into the
game's content, and `-- icons` their pictures for the wardrobe.

Fur and eyes get their colours from materials with the shader "Dyed". So a point says in its texture coordinates how it
is dyed: 1 for the fur, and 2 for a stripe, 4 for a patch and 8 for what lies on the fur and may be missing; then by how
much the colour has gone over into the lighter one below.
"""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import cat as cats  # noqa: E402
import kit  # noqa: E402
from cat import BONES, cook_hat, hat, scarf  # noqa: E402
from kit import *  # noqa: E402,F403

FUR, STRIPE, PATCH, LOOSE = 1, 2, 4, 8
EXPRESSION = ('eyes', 'smile', 'mouth', 'brow_L', 'brow_R', 'drop')
GLOW = '#8a5634'                                    # of the eyes, below


# ---- how each point of the cat is dyed

def drawn(pattern, shaded=False, eye='#000000', **colors):
    eye = kit.PALETTE['eye'] if shaded else eye
    before, kit.PALETTE['eye'], own = kit.PALETTE['eye'], eye, cats.shade
    cats.shade = own if shaded else lambda shape, *_, **__: shape
    shape = cats.cat(**{**dict(fur='#000000', soft='#000000', marks='#000000', pattern=pattern), **colors})
    kit.PALETTE['eye'], cats.shade = before, own
    return shape


def places(shape):
    return [tuple(shape.v[list(f)].mean(0).round(5)) for f in shape.f]


def share(pattern, **white):
    """By how much each corner has the colour that is white here."""
    return [(a - b).mean(1) for a, b in zip(drawn(pattern, **white).c, drawn(pattern).c)]


def dyed_cat():
    white = dict(fur='#ffffff', soft='#ffffff', marks='#ffffff')
    whole, patched = drawn('stripes', True, **white), drawn('patches', True, **white)
    plain, known = set(places(drawn('socks'))), places(whole)
    patch = dict(zip(places(patched), share('patches', marks='#ffffff')))
    fur, soft, stripe = (share('stripes', **{k: '#ffffff'}) for k in ('fur', 'soft', 'marks'))
    eyes, black = share('stripes', eye='#ffffff'), drawn('stripes').c
    dyes = []
    for k, place in enumerate(known):
        sum_ = fur[k] + soft[k] + stripe[k]
        kind = FUR * (sum_.max() > .05)
        if kind:
            kind += STRIPE * (stripe[k].max() > .4) + PATCH * (place in patch and patch[place].max() > .4)
            kind += LOOSE * (place not in plain)
        under = soft[k] / np.maximum(sum_, 1e-6)
        glow = (1 - eyes[k])[:, None] * rgb(GLOW)
        if whole.w['eyes'][whole.f[k][0]] and np.abs(black[k] - glow).max() < .004:
            kind, under = FUR, 1 - eyes[k]
            whole.c[k][:] = 1
        dyes.append(np.column_stack([np.full(len(under), float(kind)), under]))
    spot = [k for k, place in enumerate(places(patched)) if place not in plain]
    n = len(whole.v)
    loose = patched.copy()
    loose.f, loose.c = [loose.f[k] for k in spot], [loose.c[k] for k in spot]
    whole = whole + loose
    whole.dyes = dyes + [np.tile([FUR + PATCH + LOOSE, 0.], (len(f), 1)) for f in loose.f]
    assert len(whole.f) == len(whole.dyes) and n < len(whole.v)
    return whole


def part(shape, belongs):
    """Only the faces whose first point hangs on such a bone."""
    bones = list(shape.w)
    first = np.argmax([shape.w[b] for b in bones], axis=0)
    keep = [k for k, f in enumerate(shape.f) if belongs(bones[first[f[0]]])]
    out = shape.copy()
    out.f, out.c, out.dyes = ([list_[k].copy() if list_ is shape.c else list_[k] for k in keep] for list_ in (shape.f, shape.c, shape.dyes))
    used = sorted({i for f in out.f for i in f})
    new = {i: k for k, i in enumerate(used)}
    out.v, out.f = out.v[used], [tuple(new[i] for i in f) for f in out.f]
    out.w = {b: w[used] for b, w in out.w.items()}
    return out


def write(name, shape, rig=None):
    rig = rig or skeleton('cat', BONES)
    body = build(shape, name, rig)
    if hasattr(shape, 'dyes'):
        body.data.uv_layers.new(name='dyes').data.foreach_set('uv', np.concatenate(shape.dyes).ravel())
    export([rig, body], os.path.join(cats.TARGET, name + '.glb'), hasattr(shape, 'dyes'))
    print(f'{name}: {shape.triangles()} triangles')


# ---- clothes

def coat_of(colors, length=(-.20, .17), thick=.016, sleeves=True):
    """Around the body, from one place to another along it, with short sleeves."""
    low, high = length
    at = [(y, z, r) for y, z, r in ((-.17, .285, .125), (-.06, .265, .168), (.08, .26, .172), (.22, .265, .178), (.32, .27, .135))]
    ys = np.linspace(max(low, -.175), high, 7)
    ring = [(np.interp(y, [a[0] for a in at], [a[1] for a in at]), np.interp(y, [a[0] for a in at], [a[2] for a in at])) for y in ys]
    out = tube([(0, y, z) for y, (z, r) in zip(ys, ring)], [r + thick * (1 + i / 5) for i, (z, r) in enumerate(ring)], colors[0], 14, 12)
    out.bend(lambda x, y, z: (x, y, z + .02 * math.cos(y * 7)))
    out.bands(14, lambda along: colors[int(along * 8.999) % len(colors)] if along < .84 else colors[-1])
    out.bone(lambda x, y, z: {'chest': smooth(.20, -.04, y), 'hips': 1 - smooth(.20, -.04, y)})
    if sleeves:
        arm = tube([(.10, -.10, .262), (.106, -.102, .20), (.108, -.104, .155)], [.094, .092, .097], colors[0], 10, 5, up=(0, 1, 0), tips=False)
        arm.bands(10, lambda along: colors[-1] if along > .72 else None)
        arm.bone(lambda x, y, z: {'chest': smooth(.13, .24, z) + 1e-3, 'elbow_L': max(0, 1 - abs(z - .15) / .10), 'paw_L': smooth(.17, .06, z)})
        out = out + arm + arm.mirrored()
    return shade(out, ground=None, reach=.25, much=.6)


def sailor():
    shirt = coat_of(('white', 'white', 'white', 'white', 'scarf'), (-.20, .20))
    around = [(.225 * math.sin(a), -.185 - .20 * math.cos(a), .352 - .012 * math.cos(a)) for a in (math.pi + 2 * math.pi * i / 16 for i in range(17))]
    collar = tube(around, .050, 'scarf', 6, 17, tips=False)
    knot = ball((.052, .040, .040), (0, -.405, .300), 'red', 10, 6)
    ends = tube([(.01, -.41, .29), (.06, -.425, .235), (.075, -.41, .18)], [.026, .040, .030], 'red', 6, 5, .4, (0, 1, 0))
    tie = (collar + knot + ends + ends.mirrored()).bone(lambda x, y, z: {'head': 1, 'chest': .5 * smooth(-.25, .05, y)})
    return shirt + shade(tie, ground=None, reach=.2, much=.6)


def cape(color='red', lining='yellow'):
    """Hangs from the neck over the back."""
    rows = []
    for t in np.linspace(0, 1, 9):
        y, wide, top = -.13 + .52 * t, .16 + .13 * t, .475 - .03 * t - .05 * t * t
        rows.append([(wide * math.sin(a), y + .015 * math.cos(5 * a) * t, top - .30 * (1 - math.cos(a)) * (.75 + .25 * t)) for a in np.linspace(-1.15, 1.15, 13)])
    upper = [np.array(r) for r in rows]
    points, faces = np.vstack(upper), []
    for i in range(8):
        for j in range(12):
            a = i * 13 + j
            faces.append((a, a + 1, a + 14, a + 13))
    cloth = Shape(points, faces, color)
    under = Shape(points - (0, 0, .012), [f[::-1] for f in faces], lining)
    cloth.paint(lambda x, y, z: lining if y > .345 else None, crisp=True)
    knot = ball((.045, .035, .04), (0, -.40, .325), lining, 10, 6)
    around = [(.235 * math.sin(a), -.185 - .205 * math.cos(a), .35 - .012 * math.cos(a)) for a in (math.pi + 2 * math.pi * i / 16 for i in range(17))]
    neck = (tube(around, .040, color, 6, 17, tips=False) + knot).bone(lambda x, y, z: {'head': 1, 'chest': .5 * smooth(-.25, .05, y)})
    hang = (cloth + under).bone(lambda x, y, z: {'chest': smooth(.26, -.06, y) + .01, 'hips': 1 - smooth(.26, -.06, y)})
    return shade(hang + neck, ground=None, reach=.15, much=.4)


def cap(color='scarf', edge='white'):
    """Knitted, with a ball of wool."""
    dome = [(.318, .300, -.045), (.335, .316, -.018), (.335, .316, .022), (.318, .300, .045), (.306, .288, .050),
            (.292, .275, .105), (.240, .226, .170), (.140, .132, .215), (.045, .042, .228)]
    out = loft([np.array([(x, y, z) for x, y in oval(0, 0, a, b, 24)]) for a, b, z in dome], color)
    ribs = lambda x, y, z: 1 + (.020 if z < .047 else .012) * math.cos((24 if z < .047 else 12) * math.atan2(y, x))
    out.paint(lambda x, y, z: edge if z < .046 else None, crisp=True)
    out.bend(lambda x, y, z: (x * ribs(x, y, z), y * ribs(x, y, z), z))
    wool = ball(.088, (0, 0, .275), edge, 14, 10)
    return shade(out + wool, ground=None, reach=.2, much=.8).turn(-9).scale(.86, .86, 1).move(0, -.175, .915).bone('head')


def blossom(size, color, heart='yellow'):
    petals = [ball((size * .55, size * .42, size * .20), (size * .62, 0, 0), color, 8, 5).turn(0, -14, 72 * i) for i in range(5)]
    return join(*petals, ball((size * .36, size * .36, size * .24), (0, 0, size * .10), heart, 8, 5))


def wreath(colors=('flower', 'white', 'yellow', 'pink'), leaves='leaf'):
    """Flowers around the crown of the head, between the ears."""
    ring = tube([(.225 * math.cos(a), .205 * math.sin(a), .01 * math.sin(3 * a)) for a in (2 * math.pi * i / 16 for i in range(17))], .026, leaves, 6, 25, tips=False)
    things = [ring]
    for i in range(11):
        a = 2 * math.pi * (i + .5) / 11
        flower = blossom(.070 if i % 2 else .082, colors[i % 4], 'yellow' if i % 4 != 2 else 'orange')
        things.append(flower.turn(0, 52, 0).turn(0, 0, math.degrees(a)).move(.235 * math.cos(a), .215 * math.sin(a), .022))
    return shade(join(*things), ground=None, reach=.1, much=.7).turn(-8).move(0, -.185, .915).bone('head')


def bow(color='flower'):
    """At the left ear."""
    loop = ball((.085, .040, .062), (.085, 0, 0), color, 14, 8).bend(lambda x, y, z: (x, y, z * (.45 + 5.5 * max(0, x))))
    tail = tube([(.015, 0, -.02), (.055, -.006, -.075), (.075, -.004, -.125)], [.020, .030, .034], color, 6, 5, .35, (0, 1, 0))
    whole = loop + loop.mirrored() + tail + tail.mirrored() + ball((.034, .036, .038), (0, -.008, 0), mix(color, 'red', .35), 10, 6)
    return shade(whole, ground=None, reach=.1).scale(1.25).turn(-12, 18, 30).move(.215, -.335, .905).bone('head')


def crown():
    points = [(.185 * math.cos(a), .17 * math.sin(a)) for a in (2 * math.pi * i / 30 for i in range(30))]
    high = lambda i: .115 + .075 * (abs(((i * 5 / 30) % 1) - .5) * 2) ** 1.4
    loops = [np.array([(x * s, y * s, z if z is not None else high(i)) for i, (x, y) in enumerate(points)])
             for s, z in ((1.0, 0), (1.06, .012), (1.06, .045), (1.0, .055), (1.10, None), (1.02, None), (.94, .04))]
    gold = loft(loops, 'yellow', (False, False)).fade('straw', '#ffe79a')
    pearls = [ball(.026, (.205 * math.cos(a), .19 * math.sin(a), .205), 'white', 8, 6) for a in (2 * math.pi * i / 5 for i in range(5))]
    stones = [ball((.026, .026, .022), (.196 * math.cos(a), .181 * math.sin(a), .030), ('red', 'scarf')[i % 2], 8, 6) for i, a in enumerate(2 * math.pi * (k + .5) / 10 - math.pi / 2 for k in range(10))]
    return shade(join(gold, *pearls, *stones), ground=None, reach=.1, much=.6).turn(-7).move(0, -.19, .925).bone('head')


# Held in the right paw: it leans outwards, past the cheek. `mirrored` brings it to the left one.
def held(shape):
    return shade(shape, ground=None, reach=.15).turn(16, -34, 0).move(-.135, -.175, .045).bone('paw_R')


def star_shape(size, color):
    corners = [(r * math.sin(a), r * math.cos(a)) for r, a in ((size if i % 2 == 0 else size * .52, 2 * math.pi * i / 10) for i in range(10))]
    return cushion(rounded(corners[::-1], size * .16, 4), size * .52, color, size * .22, 3, (), True).move(0, 0, -size * .26).turn(90)


def wand():
    rod = tube([(0, 0, -.07), (0, 0, .36)], .020, 'white', 8, 6)
    rod.bands(8, lambda along: 'flower' if int(along * 8) % 2 else None)
    return held(rod + star_shape(.105, 'yellow').move(0, 0, .43))


def flower():
    stem = tube([(0, 0, -.06), (.012, 0, .15), (0, 0, .35)], .015, 'leaf', 7, 8)
    leaf = tube([(0, 0, .10), (.07, -.01, .16), (.12, -.01, .165)], [.012, .036, .006], 'leaf', 6, 6, .3, (0, 1, 0))
    return held(stem + leaf + blossom(.115, 'flower').turn(78).move(0, -.02, .38))


def bouquet(much):
    """Flowers in paper, or only the first ones."""
    colors = ('flower', 'yellow', 'white', 'red', 'scarf', 'pink', 'orange')
    out = []
    for i in range(much):
        a, r = 2.4 * i, .045 * math.sqrt(i)
        x, y = r * math.cos(a) * 1.7, r * math.sin(a) * 1.3
        out += [tube([(x * .2, y * .2, -.05), (x * .6, y * .6, .16), (x, y, .31)], .011, 'leaf', 5, 4), blossom(.075, colors[i % 7]).turn(60).move(x, y - .02, .33)]
    if much > 4:
        out.append(spin(((.018, -.06), (.05, .05), (.135, .24), (.125, .24), (.04, .06)), 'cream', 12).fade('pink', 'cream'))
        out.append(ball((.05, .05, .025), (0, -.02, .06), 'red', 8, 5))
    return held(join(*out).scale(1.25))


def skewer(left=3):
    """Meat on a stick, of which a part may be eaten."""
    stick = tube([(0, 0, -.07), (0, 0, .42)], .012, 'cream', 6, 4)
    meat = [ball((.075, .07, .062), (0, 0, .12 + .125 * i), ('#b5673a', '#d98d4a')[i % 2], 9, 6, 2.5) for i in range(left)]
    return held(join(stick, *meat))


def sword():
    """Of wood, for play."""
    blade = cushion([(-.05, .06), (.05, .06), (.055, .42), (0, .53), (-.055, .42)], .045, 'plank', .02).turn(90).move(0, .02)
    blade.fade('plank', 'cream')
    guard = tube([(-.12, 0, .05), (0, 0, .035), (.12, 0, .05)], .028, 'yellow', 7, 5)
    return held(blade + guard + tube([(0, 0, -.09), (0, 0, .04)], .026, 'red', 7, 3) + ball(.035, (0, 0, -.1), 'yellow', 8, 6))


def broom():
    """With its twigs up: the cat sits, and would hold them below the ground."""
    twigs = spin(((0, 0), (.03, 0), (.055, .05), (.085, .16), (.07, .17), (0, .16)), 'straw', 12).scale(1, .55, 1)
    twigs.paint(lambda x, y, z: 'red' if z < .045 else None, crisp=True)
    return held(tube([(0, 0, -.07), (0, 0, .33)], .018, 'plank', 7, 6) + twigs.move(0, 0, .30))


def hammer():
    caps = [ball((.012, .05, .05), (x, 0, .33), '#aab3c4', 10, 4) for x in (-.088, .088)]
    return held(join(tube([(0, 0, -.07), (0, 0, .35)], .018, 'plank', 7, 4), tube([(-.085, 0, .33), (.085, 0, .33)], .050, '#8b94a8', 10, 4, tips=False), *caps))


def staff():
    stick = tube([(0, 0, -.08), (0, 0, .56)], .028, 'plank', 8, 10)
    stick.bands(10, lambda along: 'red' if along < .1 or along > .9 else '#7a5138' if .36 < along < .56 else None)
    return held(stick)


def letter():
    """Larger than it need be, so that everybody sees it."""
    paper = cushion(oblong(.34, .24, .03), .04, 'white', .015).turn(90).move(0, .02, .16)
    flap = cushion([(-.15, .10), (.15, .10), (0, -.03)], .05, 'sand_wet', .01).turn(90).move(0, .025, .16)
    return held(paper + flap + ball((.032, .02, .032), (0, -.03, .145), 'red', 9, 6))


def lolly():
    stick = tube([(0, 0, -.06), (0, 0, .30)], .014, 'white', 7, 5)
    disc = ball((.115, .040, .115), (0, 0, .38), 'pink', 24, 12)
    disc.paint(lambda x, y, z: 'white' if math.cos(3 * math.atan2(z - .38, x)) > 0 else 'flower', crisp=True)
    return held(stick + disc)


def balloon():
    string = tube([(0, 0, -.04), (.02, 0, .20), (-.01, 0, .40), (0, 0, .52)], .006, 'white', 5, 10)
    round_ = ball((.135, .135, .165), (0, 0, .69), 'scarf', 18, 12).bend(lambda x, y, z: (x * (1 - .9 * max(0, .62 - z)), y * (1 - .9 * max(0, .62 - z)), z))
    return held(string + round_ + ball((.020, .020, .016), (0, 0, .523), 'scarf', 8, 5)).bone('paw_R')


def basket():
    pot = spin([(.0, 0), (.085, 0), (.105, .03), (.12, .09), (.128, .095), (.118, .10), (.10, .085), (0, .085)], 'plank', 14)
    pot.paint(lambda x, y, z: 'wood' if int(z * 55) % 2 and math.hypot(x, y) > .08 else None, crisp=True)
    grip = tube([(-.11, 0, .09), (-.09, 0, .19), (0, 0, .235), (.09, 0, .19), (.11, 0, .09)], .013, 'wood', 6, 12)
    fruit = [ball(.045, (x, y, .115), 'roof', 10, 7) for x, y in ((.04, .03), (-.045, .025), (.0, -.045))]
    return shade(join(pot, grip, *fruit), ground=None, reach=.12).move(-.245, -.235, .0).bone('paw_R')


RAINBOW = ('red', 'orange', 'yellow', 'leaf', 'scarf', '#8a63c4')


def wings(color='scarf', inside='#9fdcf5', arcs=()):
    """Of a butterfly, on the back. Arcs are colours from the edge to its shoulders."""
    def wing(outline, inner):
        if arcs:
            size = lambda k: 1 - .88 * k / len(arcs)
            return join(*[cushion(curve([(x * size(k), y * size(k)) for x, y in outline], 18, True), .022 + .006 * k, one, .008, 1, (), True).move(0, 0, -.003 * k)
                          for k, one in enumerate(arcs)])
        big = cushion(curve(outline, 18, True), .022, color, .010, 2, (), True)
        small = cushion(curve(inner, 14, True), .030, inside, .008, 2, (), True).move(0, 0, -.004)
        return big + small
    upper = wing([(.02, 0), (.10, .16), (.26, .24), (.34, .16), (.27, .02), (.10, -.03)], [(.09, .04), (.15, .14), (.25, .18), (.27, .12), (.20, .04)])
    lower = wing([(.02, 0), (.12, -.02), (.24, -.05), (.26, -.15), (.16, -.20), (.07, -.12)], [(.09, -.05), (.18, -.07), (.20, -.14), (.14, -.16)])
    side = (upper + lower).turn(90).turn(0, 0, 32).turn(-14).move(.015, .05, .47)
    return shade(side + side.mirrored(), ground=None, reach=.1, much=.5).bone('chest')


def satchel(color='red', cover='roof'):
    bag = block(.25, .15, .20, color, .05).turn(-18).move(0, .10, .405)
    flap = block(.256, .09, .085, cover, .035).turn(-18).move(0, .135, .515)
    strap = tube([(.10, .02, .47), (.16, -.10, .40), (.165, -.13, .28), (.12, -.09, .17)], .016, 'wood', 6, 10)
    return shade(bag + flap + ball((.022, .02, .02), (0, .205, .505), 'yellow', 8, 6) + strap + strap.mirrored(), ground=None, reach=.15, much=.6).bone('chest')


def boa(color='#f58fa0'):
    """Of feathers, twice around and down on both sides."""
    r, out = np.random.RandomState(5), []
    path = [(.262 * math.sin(a), -.185 - .235 * math.cos(a), .352 - .012 * math.cos(a)) for a in np.linspace(.45, 2 * math.pi - .45, 22)]
    ends = [[(s * (.115 + .05 * k), -.415 - .035 * k + .02 * k * k, .33 - .20 * k) for k in np.linspace(0, 1.15, 6)] for s in (-1, 1)]
    for p in path + ends[0] + ends[1]:
        out.append(ball((.078, .078, .072), p, color, 7, 4))
        for _ in range(5):
            d = r.normal(size=3)
            d /= np.linalg.norm(d)
            k = r.uniform(.034, .052)
            out.append(ball((k, k, k), np.array(p) + d * .062, mix(color, 'white', r.uniform(.05, .65)), 5, 3))
    whole = join(*out).bone(lambda x, y, z: {'head': 1, 'chest': .5 * smooth(-.25, .05, y)})
    return shade(whole, ground=None, reach=.1, much=.5)


def top_hat(color='#7d5bb0', band='#ffcf5a'):
    """A little to one side, with a star."""
    rings = [(.315, .290, -.012), (.330, .305, .004), (.305, .280, .020), (.205, .192, .022), (.196, .184, .10), (.205, .194, .22), (.232, .220, .335), (.225, .212, .352), (.02, .02, .356)]
    out = loft([np.array([(x, y, z) for x, y in oval(0, 0, a, b, 26)]) for a, b, z in rings], color)
    out.paint(lambda x, y, z: band if .021 < z < .11 and math.hypot(x, y) < .215 else mix(color, 'white', .22) if z > .34 else None, crisp=True)
    out.bend(lambda x, y, z: (x, y, z + .9 * max(0, abs(x) - .2) ** 2 * (z < .03)))
    star = star_shape(.075, '#ffe79a').move(.07, -.205, .10)
    return shade(out + star, ground=None, reach=.2, much=.6).turn(-9, 9, 0).move(.03, -.18, .935).bone('head')


def wool(color):
    return (color, color, 'white', color, color, color, color, color, 'white')


CLOTHES = {
    'helm_0001': hat, 'helm_0002': cap, 'helm_0003': wreath, 'helm_0004': bow, 'helm_0005': cook_hat, 'helm_0006': crown, 'helm_0007': top_hat,
    'helm_0008': lambda: cap('leaf', 'cream'), 'helm_0009': lambda: bow('scarf'), 'helm_0010': lambda: cap('orange', 'red'),
    'helm_0011': lambda: top_hat('#b0405a', '#ffe79a'), 'helm_0012': lambda: wreath(('white', '#9fdcf5', 'scarf', 'white')),
    'helm_0013': lambda: wreath(('white', 'yellow', 'white', 'yellow')), 'helm_0014': lambda: wreath(('yellow', 'cream', 'yellow', 'cream'), 'straw'),
    'helm_0015': lambda: top_hat('#3f8a5c', '#fff1c4'), 'helm_0016': lambda: cap('cream', 'flower'),
    'helm_0017': lambda: wreath(('pink', 'white', 'flower', 'white')), 'helm_0018': lambda: top_hat('#ffc94a', '#fff6d8'),
    'wear_0001': scarf, 'wear_0002': lambda: coat_of(wool('flower'), (-.20, .22)), 'wear_0003': lambda: coat_of(('scarf', 'white'), (-.20, .20)), 'wear_0004': sailor,
    'wear_0005': cape, 'wear_0006': boa,
    'wear_0007': lambda: coat_of(wool('leaf'), (-.20, .22)), 'wear_0008': lambda: coat_of(('yellow', 'white'), (-.20, .20)),
    'wear_0009': lambda: cape('#5b6fb0', '#cfe0f5'), 'wear_0010': lambda: boa('#e4e2f2'), 'wear_0011': lambda: cape('#3e3f78', '#ffe79a'),
    'wear_0012': lambda: coat_of(('leaf', 'white'), (-.20, .20)), 'wear_0013': lambda: cape('#7d5bb0', 'yellow'),
    'wear_0014': lambda: coat_of(wool('scarf'), (-.20, .22)), 'wear_0015': lambda: cape('#ffc94a', 'white'),
    'hand_0001': flower, 'hand_0002': lolly, 'hand_0003': balloon, 'hand_0022': wand,
    'hand_0017': lambda: bouquet(3), 'hand_0018': lambda: bouquet(6), 'hand_0021': sword, 'hand_0026': letter,
    'hand_0048': staff, 'hand_0064': broom, 'hand_0065': hammer,
    'hand_0006': skewer, 'hand_0006a': lambda: skewer(2), 'hand_0006b': lambda: skewer(1),
    'hand_0101': lambda: flower().mirrored(), 'hand_0102': lambda: basket().mirrored(), 'hand_0103': lambda: balloon().mirrored(),
    'back_0001': wings, 'back_0002': satchel,
    'back_0003': lambda: satchel('scarf', '#2f7fb5'), 'back_0004': lambda: wings('orange', '#ffe79a'), 'back_0005': lambda: wings('flower', '#ffd3e0'),
    'back_0006': lambda: wings('#7d5bb0', '#ffe79a'), 'back_0007': lambda: wings('#ffc94a', '#fff6d8'),
    'back_0008': lambda: wings(arcs=RAINBOW),
}


def cat_parts(fine, prefix):
    kit.FINE = fine
    clear()
    whole = dyed_cat()
    for name, belongs in dict(Face=lambda bone: bone in EXPRESSION, Head=lambda bone: bone[:3] in ('hea', 'ear'),
                              Body=lambda bone: bone[:3] not in ('hea', 'ear') and bone not in EXPRESSION).items():
        clear()
        write(prefix + name, part(whole, belongs))


def models():
    cat_parts(2, 'Cat')
    cat_parts(1, 'FarCat')                                             # for the island, where it is small
    for name, make in CLOTHES.items():
        clear()
        write('Wear' + name[0].upper() + name[1:].replace('_', ''), make())


# ---- pictures for the wardrobe

def dyed(shape, material):
    """The colours that the game gives it."""
    with open(os.path.join(cats.TARGET, material + '.material')) as file:
        colors = json.load(file)['Colors']
    linear = {name: np.array(c[:3]) ** 2.2 for name, c in colors.items()}
    kept = []
    for k, (c, dye) in enumerate(zip(shape.c, shape.dyes)):
        kind = int(dye[0][0])
        name = '_Patches' if kind & PATCH and colors['_Patches'][3] else '_Stripes' if kind & STRIPE and colors['_Stripes'][3] else '_Coat'
        if kind & LOOSE and name == '_Coat':
            continue
        kept.append(k)
        if kind:
            c *= linear[name] * (1 - dye[:, 1:]) + linear['_Under'] * dye[:, 1:]
    shape.f, shape.c = [shape.f[k] for k in kept], [shape.c[k] for k in kept]
    return shape


def icon(item, shape, around=0.0, down=14, box=None):
    clear()
    body = build(shape, 'icon')
    turn = np.array((Euler((math.radians(90 - down), 0, math.radians(around)))).to_matrix())
    seen = (shape.v if box is None else np.array(box, float)) @ turn
    low, high = seen.min(0), seen.max(0)
    preview(os.path.join(ICONS, f'IconClothes_{item}.png'), turn @ ((low + high) / 2), (high - low)[:2].max() * 1.06, down, around,
            (168, 168), 24, flat=True, cut_out=True)
    bpy.data.objects.remove(body)


ICONS = os.path.join(cats.TARGET, '..', 'wardrobe', 'BLTIN_ClothesIconAtlas.atlas')
RIGHT, LEFT, HEAD, BODY, BACK = 140000, 170000, 110000, 130000, 150000


def icons():
    kit.FINE = 2
    whole = dyed_cat()
    head = lambda bone: bone[:3] in ('hea', 'ear')
    face = lambda material: dyed(part(whole, lambda bone: bone == 'eyes'), material)
    for k in range(11):
        fur = f'PurrletShader{k or 41:04}'
        icon(100000 + k, dyed(part(whole, head), fur) + face('PurrletShaderEye_001'), 14, 6)
    for k in range(4):                                                 # an eye alone looks like an egg
        icon(120000 + k, dyed(part(whole, head), 'PurrletShader0041') + face(f'PurrletShaderEye_{k + 1:03}'), 14, 6)
    with open(os.path.join(cats.TARGET, '..', 'tables', 'BLTIN_MyMewkinClothes.table')) as file:
        listed = {row['itemid'] for kind in json.load(file)['mymewkinclotheslist'] for row in kind['mymewkinclothesinfolist'] if row['pictsortid']}
    # What covers a body is told by the cat in it.
    model = dyed(part(whole, lambda bone: bone not in EXPRESSION), 'PurrletShader0001') + face('PurrletShaderEye_001')
    import living  # noqa: E402  what the island's cats hold can be bought, too
    import tools  # noqa: E402
    for name, make in {**CLOTHES, **tools.HELD, **living.TOOLS}.items():
        number = int(name[5:9])
        first, turn, down = {'helm': (HEAD, 18, 12), 'wear': (BODY, 48, 12), 'hand': (LEFT if number > 100 else RIGHT, 75 * (name in living.TOOLS), 4), 'back': (BACK, 205, 14)}[name[:4]]
        if len(name) == 9 and first + number % 100 in listed:
            icon(first + number % 100, make() + model if name[:4] == 'wear' else make(), turn, down)


if __name__ == '__main__':
    what = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    if what == ['icons']:
        icons()
    elif what:                                                          # only these
        for name in what:
            clear()
            write('Wear' + name[0].upper() + name[1:].replace('_', ''), CLOTHES[name]())
    else:
        models()
