"""The cats, and what they wear: `blender -b -P cat.py` writes them into the game's content."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
from kit import *  # noqa: E402,F403
from moves import BONES, GROWING, JUMPING, MOVES  # noqa: E402
from partner import REACTIONS  # noqa: E402

CATS = dict(
    amber=dict(fur='orange', soft='cream', marks='stripe', pattern='stripes'),      # the player's own, so nobody else's on the island
    cocoa=dict(fur='#bb8a6c', soft='cream', marks='#8f6049', pattern='stripes'),
    blue=dict(fur='grey', soft='ice', marks='#8c9cba', pattern='stripes'),
    snow=dict(fur='#faf3ea', soft='white', marks='patch', pattern='patches'),
    coal=dict(fur='#857681', soft='white', marks='#6b5d68', pattern='socks'),
    cream=dict(fur='#f6dcb8', soft='white', marks='#a8795c', pattern='points'),
    lilac=dict(fur='#c6b4da', soft='white', marks='#a893c2', pattern='socks'),
    rose=dict(fur='#f7cfc2', soft='white', marks='#c87f7a', pattern='points'),
    calico=dict(fur='#fff1dd', soft='white', marks='#d58f5c', pattern='patches'),
)
SCARVES = dict(red='red', green='leaf', pink='flower')     # of those who come to the island; the others' are blue


def cat(fur, soft, marks, pattern):
    striped = pattern == 'stripes'

    # the head: wide, low cheeks, a flat crown
    def skull(x, y, z):
        low = smooth(.25, -.25, z)
        return x * (1 + .10 * low), y * (1 + .04 * low), z * (.94 if z < 0 else 1)
    head = ball((.365, .30, .305), color=fur, sides=24, rows=14, square=2.25).bend(skull).move(0, -.20, .64)
    if pattern == 'points':
        head.paint(lambda x, y, z: mix(marks, fur, smooth(.10, .30, math.hypot(x, (z - .52) * 1.1) + max(0, y + .3))))

    def ear():
        edge = curve([(1.05, -.08, 0), (.95, .03, .010), (.74, .12, .024), (.44, .185, .036), (.12, .216, .040)], kit.fine(5))
        out = loft([np.array([(x * r * .155 + lean, y * r * .105, z) for x, y in oval(0, 0, 1, 1, 9)])
                    for r, z, lean in edge] + [np.array([(.04, 0, .218)])], fur, (False, True))
        if pattern == 'points':
            out.fade(fur, marks)
        inner = patch(curve([(-.085, -.02), (.09, -.02), (.085, .09), (.045, .155), (-.035, .09)], 9, True), 'pink')
        return (out + drape(inner, out, lift=.011)).turn(-4, 16, 24).move(.225, -.17, .865).bone('ear_L')
    ears = ear()

    # the face lies on the head like felt
    muzzle = drape(patch(oval(0, .480, .200, .128, 16), soft, 2), head, dome=.055)
    face = head + muzzle
    parts = [drape(patch(oval(.262, .515, .058, .036, 10), mix(fur, 'blush', .62)), head, lift=.007)]
    eye = drape(patch(oval(.168, .625, .064, .082, 18), 'eye', 1), head, dome=.022)
    eye.paint(lambda x, y, z: mix('#8a5634', 'eye', smooth(.545, .60, z)))
    glint = join(drape(patch(oval(.186, .660, .025, .027, 10), '#ffffff', 0), eye, lift=.008),
                 drape(patch(oval(.148, .592, .011, .012, 6), '#ffe9cf', 0), eye, lift=.006))
    arc = [(.168 + .062 * math.cos(a), 0, .605 + .058 * math.sin(a)) for a in np.linspace(math.pi, 0, 6)]
    closed = drape(tube(arc, .013, 'eye', 4, 7), head, lift=.004).move(0, .07, 0).bone('smile')
    eye = (eye + glint).bone('eyes')
    lip = [(0, 0, .492), (.014, 0, .462), (.046, 0, .448), (.082, 0, .468)]
    lip = drape(tube(lip, [.010, .011, .009], 'line', 4, 6), face, lift=.002)
    nose = drape(patch(rounded([(0, .486), (.050, .530), (-.050, .530)], .022), 'nose', 1), face, lift=.012, dome=.022)
    hairs = join(*[tube([(.33, -.36, z), (.43, -.385, z + k)], [.011, .004], 'line', 3, 2, tips=False)
                   for z, k in ((.555, .018), (.505, -.012))])
    parts += [lip, hairs]
    side = join(*parts).bone('head') + ears
    laugh = drape(patch([(-.062, .462), (-.05, .418), (0, .395), (.05, .418), (.062, .462)], '#b3433a', 1), face)
    laugh += drape(patch(oval(0, .418, .030, .016, 6), 'blush'), laugh, lift=.003)
    laugh.move(0, .08, 0).bone('mouth')

    marks_up = []
    if striped:
        for x, l in ((0, .17), (.09, .13), (-.09, .13)):
            strip = patch([(x + .021 * k - .1 * x * (h < 0), h * l) for k, h in
                           ((-.6, -.46), (0, -.5), (.6, -.46), (1, -.34), (1, .4), (0, .5), (-1, .4), (-1, -.34))], marks, 1)
            back = strip.copy().scale(1, 1, .8).turn(48).move(0, .02, .86)
            back.f, back.c = [f[::-1] for f in back.f], back.c
            marks_up.append(drape(strip.turn(-62).move(0, -.40, .86), head, (0, .79, -.62), .007))
            marks_up.append(drape(back, head, (0, -.74, -.67), .007))
        for z in (.66, .59):                       # two on each cheek
            strip = patch([(-.07, -.004), (.05, -.016), (.05, .016)], marks, 1).turn(0, 0, 68).move(.37, -.20, z)
            strip = drape(strip, head, (-.93, .37, 0), .006)
            marks_up += [strip, strip.mirrored()]
    if pattern == 'patches':
        spot = patch(curve([(-.2, -.13), (.08, -.16), (.19, 0), (.1, .15), (-.12, .18), (-.24, .04)], 16, True), marks, 3)
        marks_up.append(drape(spot.scale(.92).turn(-40, 0, -38).move(-.215, -.36, .85), head, (.47, .61, -.64), .013))

    # the body: a bean with a light belly
    spine = [(0, -.17, .285), (0, -.06, .265), (0, .08, .26), (0, .22, .265), (0, .32, .27)]
    body = tube(spine, [.125, .168, .172, .178, .135], fur, 12, 10)
    body.bend(lambda x, y, z: (x, y, z + .02 * math.cos(y * 7)))

    def coat(x, y, z):
        if striped and z > .30 and int((y + .6) / .048) % 2 and y > -.1:
            return marks
        if pattern == 'patches' and x > .0 and z > .28 and .02 < y < .26:
            return marks
        return None
    body.paint(coat, crisp=True)
    body.tint(soft, lambda x, y, z: max(smooth(.22, .13, z), smooth(-.14, -.24, y) * smooth(.12, .05, abs(x))))
    body.bone(lambda x, y, z: {'chest': smooth(.20, -.04, y), 'hips': 1 - smooth(.20, -.04, y)})

    tail = tube([(0, .30, .29), (0, .45, .36), (0, .525, .48), (0, .52, .62), (0, .46, .70)],
                [.058, .060, .060, .062, .052], fur, 8, 13)
    tip = marks if pattern in ('stripes', 'points', 'patches') else soft
    tail.bands(8, lambda along: tip if along > .80 or (striped and .25 < along and int(along * 9.5) % 2) else None)

    def tail_weights(x, y, z):
        far = [math.dist((y, z), p) for p in ((.34, .30), (.47, .38), (.525, .50), (.50, .65))]
        return {f'tail_{i + 1}': 1 / (d + .02) ** 3 for i, d in enumerate(far)}
    tail.bone(tail_weights)

    def leg(x, y, top, trunk, joint, end, wide):
        sock = soft if pattern != 'points' else marks
        limb = tube([(x * .92, y, top), (x, y, .16), (x, y - .01, .05)], [wide * 1.15, wide, wide * .95], fur, 8, 5,
                    up=(0, 1, 0), tips=False)
        limb.bone(lambda x, y, z: {trunk: smooth(.13, .24, z) + 1e-3, joint: max(0, 1 - abs(z - .15) / .10),
                                   end: smooth(.17, .06, z)})
        foot = ball((wide * 1.18, wide * 1.42, .056), (x, y - .035, .054), sock, 10, 5, 2.3)
        if end == 'paw_L':                                            # soles to wave with
            pads = [patch(oval(px, pz, r, r, 7), 'blush', 0).turn(-90) for px, pz, r in
                    ((0, .018, .034), (-.042, -.042, .017), (0, -.060, .017), (.042, -.042, .017))]
            foot += drape(join(*pads).move(x, y - .035), foot, (0, 0, 1), .005)
        return limb + foot.bone(end)
    legs = leg(.105, -.10, .25, 'chest', 'elbow_L', 'paw_L', .070) + leg(.125, .23, .24, 'hips', 'knee_L', 'foot_L', .078)

    brow = drape(tube([(.12, 0, .745), (.165, 0, .757), (.21, 0, .745)], [.010, .014, .010], 'line', 4, 5), head, lift=.004)
    brow = brow.move(0, .07, 0).bone('brow_L')
    drop = ball((.040, .030, .046), (.30, -.40, .80), '#9fdcf5', 8, 6)
    drop = drop.bend(lambda x, y, z: (.30 + (x - .30) * smooth(.885, .80, z), y, z + .9 * max(0, z - .80))).bone('drop')

    flush = join(nose, *marks_up).bone('head')                          # casts no shadow on what it lies on
    top = join(head, muzzle).bone('head')
    whole = join(top, side, side.mirrored(), body, tail, legs, legs.mirrored())
    whole = shade(whole, ground=None, reach=.4, much=.42)
    late = eye + closed + brow
    return join(whole, flush, late, late.mirrored(), laugh, drop)                  # shaded without what hides in the head


def scarf(color='scarf'):
    """Worn by the same bones as the cat: draw it with the cat's own pose."""
    around = [(.255 * math.sin(a), -.185 - .225 * math.cos(a), .345 - .012 * math.cos(a) + .008 * math.sin(3 * a))
              for a in (math.pi + 2 * math.pi * i / 16 for i in range(17))]
    ring = tube(around, .062, color, 6, 17, tips=False)
    end = tube([(.15, -.395, .31), (.185, -.43, .22), (.19, -.415, .13)], [.045, .062, .070], color, 6, 5, .38,
               (0, 1, 0))
    end.bands(6, lambda along: mix(color, 'white', .8) if along > .72 else None)
    whole = (ring + end).bone(lambda x, y, z: {'head': 1, 'chest': .5 * smooth(-.25, .05, y)})
    return shade(whole, ground=None, reach=.2, much=.7)


def mud():
    """On who has not been helped yet: wet paws, splashes that have dried, and leaves in the fur. Worn like clothes."""
    whole, wet, r = cat(**CATS['snow']), mix('soil', 'leaf_deep', .12), np.random.RandomState(4)
    skin_of = lambda *bones: Shape(whole.v, [f for f in whole.f if all(sum(whole.w[b][i] for b in bones) > .5 for i in f)])
    head, body = skin_of('head'), skin_of('chest', 'hips')

    def lay(shape, skin, place, way, lift, dome):
        """Thrown along the way, from the side that looks at the front."""
        turn = [math.degrees(a) for a in Vector((0, 1, 0)).rotation_difference(Vector(way)).to_euler()]
        return drape(shape.turn(*turn).move(*place), skin, way, lift, dome)

    def splash(skin, place, way, size):
        """A blot with drops around it."""
        out = []
        for far, wide in [(0, size)] + [(size * r.uniform(1.3, 1.7), size * r.uniform(.16, .3)) for _ in range(3)]:
            a = r.uniform(0, math.tau)
            edge = [(wide * k * math.cos(b), wide * k * math.sin(b)) for b, k in ((math.tau * i / 9, r.uniform(.72, 1.12)) for i in range(9))]
            out.append(lay(patch(curve(edge, 12, True), wet, 1).move(far * math.cos(a), 0, far * math.sin(a)), skin, place, way, .012, .010))
        return join(*out)

    def leaf(skin, place, way, turn):
        edge = curve([(-.12, 0), (-.03, -.06), (.07, -.045), (.14, 0), (.07, .045), (-.03, .06)], 12, True)
        rib = patch([(-.18, -.007), (.11, -.004), (.11, .004), (-.18, .007)], 'leaf_deep', 1)
        return lay(patch(edge, 'leaf', 1).turn(0, turn), skin, place, way, .018, .035) + lay(rib.turn(0, turn), skin, place, way, .05, .012)

    def paw(x, y, wide, bone):
        return ball((wide * 1.32, wide * 1.56, .068), (x, y - .035, .054), wet, 12, 5, 2.3).bone(bone)
    paws = paw(.105, -.10, .070, 'paw_L') + paw(.125, .23, .078, 'foot_L')
    on_head = [splash(head, (.10, -.40, .88), (-.1, .8, -1), .085), splash(head, (.30, -.42, .60), (-.5, 1, 0), .06), splash(head, (-.25, -.1, .8), (.5, .2, -1), .08),
               leaf(head, (-.12, -.42, .84), (.2, .9, -.9), 25)]
    on_back = [splash(body, (.03, .14, .5), (0, 0, -1), .10), splash(body, (.2, .05, .32), (-1, 0, -.3), .07), splash(body, (-.2, .16, .32), (1, 0, -.3), .08),
               leaf(body, (-.06, .2, .5), (0, 0, -1), 60)]
    back = join(*on_back).bone(lambda x, y, z: {'chest': smooth(.20, -.04, y), 'hips': 1 - smooth(.20, -.04, y)})
    return shade(join(*on_head).bone('head') + back + paws + paws.mirrored(), ground=None, reach=.1, much=.5)


def hat(color='straw', band='red'):
    """Sits between the ears, which come through the brim."""
    dome = [(.335, .315, -.020), (.348, .327, -.006), (.325, .305, .010), (.222, .212, .022), (.210, .200, .066),
            (.196, .187, .115), (.145, .139, .172), (.068, .065, .196)]
    out = loft([np.array([(x, y, z) for x, y in oval(0, 0, a, b, 18)]) for a, b, z in dome], color)
    out.paint(lambda x, y, z: band if .022 < z < .07 and math.hypot(x, y) < .226 else None, crisp=True)
    out.bend(lambda x, y, z: (x, y, z - 1.3 * max(0, math.hypot(x, y) - .20) ** 2 + .02 * math.cos(2 * math.atan2(y, x))))
    return shade(out, ground=None, reach=.2).turn(-7).move(0, -.19, .925).bone('head')


def cook_hat():
    """High and soft, a little to one side."""
    dome = [(.205, .190, -.020), (.212, .198, .030), (.200, .186, .095), (.262, .245, .150), (.285, .268, .215),
            (.245, .230, .275), (.120, .112, .305)]
    out = loft([np.array([(x, y, z) for x, y in oval(0, 0, a, b, 24)]) for a, b, z in dome], 'white')
    out.paint(lambda x, y, z: 'roof' if z < .075 else None, crisp=True)
    folds = lambda x, y, z: 1 + .055 * smooth(.10, .17, z) * math.cos(8 * math.atan2(y, x))
    out.bend(lambda x, y, z: (x * folds(x, y, z) + .28 * max(0, z - .10), y * folds(x, y, z), z))
    return shade(out, ground=None, reach=.2).turn(-7).move(0, -.19, .935).bone('head')


def post_cap():
    """Flat, with a peak and a badge."""
    rings = [(.205, .195, -.02), (.215, .205, .035), (.262, .250, .085), (.250, .240, .125), (.10, .10, .145)]
    out = loft([np.array([(x, y, z) for x, y in oval(0, 0, a, b, 20)]) for a, b, z in rings], 'scarf')
    out.paint(lambda x, y, z: 'red' if z < .03 else None, crisp=True)
    peak = ball((.175, .12, .022), (0, -.215, -.012), 'deep', 14, 6).bend(lambda x, y, z: (x, y, z - .9 * x * x))
    return shade(join(out, peak, ball((.045, .025, .045), (0, -.225, .055), 'yellow', 9, 6)), ground=None, reach=.2).turn(-9).move(0, -.19, .935).bone('head')


def boomerang():
    """Held in the right paw, as all tools are: they lie in front of it, and stand up when its palm looks forward."""
    arms = tube([(-.26, 0, .02), (-.16, 0, .15), (0, 0, .20), (.16, 0, .15), (.26, 0, .02)], [.045, .055, .062, .055, .045],
                'red', 8, 14, .45, (0, 1, 0))
    arms.bands(8, lambda along: 'cream' if along < .2 or along > .8 else 'yellow' if .44 < along < .56 else None)
    return shade(arms, ground=None, reach=.1).move(0, 0, -.12).turn(80).move(-.105, -.19, .05).bone('boomerang')


def hammer():
    grip = tube([(0, 0, -.10), (0, 0, .34)], .026, 'wood', 8, 4)
    head = ball((.15, .095, .095), (0, 0, .38), 'yellow', 12, 8, 3.5)
    head.paint(lambda x, y, z: 'roof' if abs(x) > .10 else None, crisp=True)
    return shade(grip + head, ground=None, reach=.15).turn(112).move(-.105, -.16, .05).bone('hammer')


def cat_rig(name='cat'):
    rig = skeleton(name, BONES)
    for action, (pose, seconds) in {**MOVES, **REACTIONS}.items():
        act(rig, action, seconds, pose, 1 if seconds < 2 else 2, GROWING, JUMPING)
    return rig


TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'characters')


def write(name, make, rig):
    shape = make()
    export([rig, build(shape, name, rig)], os.path.join(TARGET, name + '.glb'))
    print(f'{name}: {shape.triangles()} triangles')


def near():
    """As large as the picture: beside the board, in stories and in dialogs."""
    kit.FINE = 2
    clear()
    write('Cat', lambda: cat(**CATS['amber']), cat_rig())
    worn = dict(CatScarf=scarf, CatHat=hat, CatCookHat=cook_hat, CatPostCap=post_cap, CatBoomerang=boomerang, CatHammer=hammer)
    others = {'Cat' + name.title(): lambda look=look: cat(**look) for name, look in CATS.items() if name != 'amber'}
    others.update({f'CatScarf{name.title()}': lambda color=color: scarf(color) for name, color in SCARVES.items()})
    for name, make in {**worn, **others}.items():                  # they move with the first one's motions
        clear()
        write(name, make, skeleton('cat', BONES))
    kit.FINE = 1
    clear()
    write('CatMud', mud, skeleton('cat', BONES))


def far():
    """For the island, where many are seen from above."""
    kit.FINE = .65
    looks = {name.title(): lambda look=look: cat(**look) for name, look in CATS.items() if name != 'amber'}
    looks.update({f'Scarf{name.title()}': lambda color=color: scarf(color) for name, color in SCARVES.items()})
    for name, make in looks.items():
        clear()
        write('Far' + name, make, skeleton('cat', BONES))


if __name__ == '__main__':
    if '--' not in sys.argv:                                       # `-- far` writes those alone
        near()
    far()
