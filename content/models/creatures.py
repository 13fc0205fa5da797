"""The small animals of the island: `blender -b -P creatures.py` writes their bodies with their motions, their templates,
the ways that they take, their pictures, and where they live. `-- template` writes what is no body."""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
from finds import *  # noqa: E402,F403
from monster import coin  # noqa: E402

PICTURES = os.path.join(TARGET, '..', 'hud', 'IconEnvironmentBiologyAtlas.atlas')
STILL = ((0, 0, 0), (0, 0, 0))
wave = lambda t, times=1, late=0.0: math.sin(math.tau * (t * times - late))
peak = lambda t, a, b: math.sin(math.pi * min(1, max(0, (t - a) / (b - a))))      # once up and down between two moments


def both(shape):
    return shape + shape.mirrored()


def eyes(x, y, z, size=.03, color='line'):
    glint = ball((size * .32,) * 3, (x + size * .15, y - size * .8, z + size * .4), 'white', 6, 4)
    return both(ball((size, size * .8, size * 1.12), (x, y, z), color, 8, 6) + glint)


# Each gives its body, its bones with their places, and its motion: the seconds, and a pose for each moment.

def crab(color='red'):
    body = ball((.24, .18, .13), (0, 0, .17), color, 14, 9).paint(lambda x, y, z: mix(color, 'cream', .8 * smooth(.14, .07, z))).bone('body')
    stalks = both(tube([(.07, -.10, .26), (.08, -.12, .36)], .02, color, 5, 2)).bone('body') + eyes(.08, -.135, .38, .042).bone('body')
    smile = drape(patch(curve([(-.05, .19), (0, .165), (.05, .19), (0, .178)], 10, True), 'line', 0), body.copy(), lift=.006).bone('body')
    claw = tube([(.19, -.08, .17), (.31, -.16, .20)], [.035, .04], color, 6, 3) + ball((.085, .05, .07), (.35, -.23, .23), color, 9, 7)
    claw += ball((.05, .03, .028), (.36, -.29, .29), color, 7, 5) + ball((.05, .03, .028), (.36, -.30, .21), color, 7, 5)
    legs = [tube([(.16, y, .15), (.30, y * 1.5, .17), (.36, y * 1.8, .01)], [.026, .02, .008], color, 5, 5).bone(bone)
            for y, bone in ((-.02, 'one_L'), (.06, 'two_L'), (.13, 'one_L'))]
    pose = lambda t: dict(body=((0, 0, .012 * wave(t, 6)), (0, 3 * wave(t, 2), 0)), one_L=STILL[:1] + ((0, 16 * wave(t, 8), 0),), one_R=STILL[:1] + ((0, 16 * wave(t, 8), 0),),
                          two_L=STILL[:1] + ((0, -16 * wave(t, 8), 0),), two_R=STILL[:1] + ((0, -16 * wave(t, 8), 0),),
                          claw_L=((0, 0, .03 * abs(wave(t, 2))), (0, 0, 12 * wave(t, 2))), claw_R=((0, 0, .03 * abs(wave(t, 2, .2))), (0, 0, 12 * wave(t, 2, .2))))
    places = dict(root=(0, 0, 0), body=(0, 0, .15), claw_L=(.19, -.08, .17), one_L=(.16, 0, .15), two_L=(.16, .06, .15))
    return join(body, stalks, smile, both(claw.bone('claw_L')), both(join(*legs))), places, 2, pose


def butterfly(color='scarf', light='ice'):
    body = tube([(0, .11, 0), (0, 0, .01), (0, -.10, .02)], [.012, .022, .02], 'line', 6, 5) + ball((.028,) * 3, (0, -.12, .025), 'line', 7, 5)
    body += both(tube([(.01, -.13, .04), (.05, -.20, .09)], .005, 'line', 4, 2))
    upper = curve([(.01, -.05), (.16, -.20), (.27, -.15), (.24, .0), (.02, .02)], 18, True)
    lower = curve([(.01, 0), (.18, .03), (.19, .15), (.10, .20), (.01, .06)], 16, True)
    wing = cushion(upper, .012, color, .004, 1, (), True) + cushion(lower, .012, color, .004, 1, (), True)
    wing.paint(lambda x, y, z: mix(color, 'line', .75) if x > .225 or y < -.165 or y > .17 else mix(light, color, smooth(.04, .14, x)))
    flap = lambda t: (0, -18 - 52 * wave(t, 4), 0)
    pose = lambda t: dict(body=((0, 0, .02 * wave(t, 4, .25)), (8, 0, 0)), wing_L=((0, 0, 0), flap(t)), wing_R=((0, 0, 0), tuple(-a for a in flap(t))))
    return body.bone('body') + both(wing.bone('wing_L')), dict(root=(0, 0, 0), body=(0, 0, 0), wing_L=(.012, 0, 0)), 1, pose


def frog():
    skin, soft = 'grass_deep', '#f4ffd0'
    body = ball((.17, .20, .13), (0, .02, .14), skin, 14, 9) + ball((.15, .12, .09), (0, -.13, .19), skin, 14, 8)
    body.paint(lambda x, y, z: mix(skin, soft, .9 * smooth(.15, .09, z))).bone('body')
    bulbs = both(ball((.05, .05, .05), (.085, -.13, .27), skin, 8, 6)).bone('body') + eyes(.09, -.165, .28, .034).bone('body')
    smile = drape(patch(curve([(-.10, .19), (0, .16), (.10, .19), (0, .172)], 14, True), 'leaf_deep', 0), body.copy(), lift=.006).bone('body')
    throat = ball((.075, .06, .05), (0, -.18, .13), soft, 9, 7).bone('throat')
    thigh = ball((.07, .13, .07), (.17, .10, .09), skin, 9, 7) + ball((.05, .08, .015), (.20, -.01, .015), skin, 8, 4)
    arm = tube([(.11, -.11, .12), (.15, -.16, .02)], [.032, .026], skin, 6, 3) + ball((.04, .05, .012), (.155, -.18, .012), skin, 7, 4)
    hop = lambda t: peak(t, .62, .74)
    pose = lambda t: dict(body=((0, 0, .16 * hop(t)), (-14 * hop(t), 0, 0)), throat=((0, -.012 * abs(wave(t, 5)), 0), (0, 0, 0), (1 + .35 * abs(wave(t, 5)),) * 3))
    return join(body, bulbs, smile, throat, both(join(thigh, arm)).bone('body')), dict(root=(0, 0, 0), body=(0, 0, .1), throat=(0, -.16, .13)), 4, pose


def gull():
    body = ball((.13, .30, .13), (0, .02, 0), 'white', 12, 9).bend(lambda x, y, z: (x * (1 - .5 * smooth(.05, .3, y)), y, z + .05 * smooth(.1, .3, y))) + ball((.095, .10, .095), (0, -.27, .07), 'white', 10, 8)
    beak = tube([(0, -.35, .06), (0, -.44, .04)], [.032, .012], 'orange', 6, 2)
    tail = ball((.11, .10, .015), (0, .33, .05), 'ice', 8, 4)
    wing = lambda a, b, deep: cushion(curve([(a, -.12), (b, -.10), (b, deep), (a, .13)], 14, True), .025, 'white', .008, 1, (), True)
    inner = wing(.07, .44, .10).bone('wing_L')
    outer = cushion(curve([(.42, -.10), (.68, -.03), (.86, .09), (.62, .11), (.42, .10)], 16, True), .022, 'white', .008, 1, (), True).paint(lambda x, y, z: mix('white', 'grey', smooth(.5, .7, x)) if x < .76 else 'line').bone('tip_L')
    soar = lambda t: peak(t, 0, .45) * wave(t, 9)
    pose = lambda t: dict(body=((0, 0, .04 * wave(t, 1)), (0, 0, 0)), wing_L=((0, 0, 0), (0, -8 - 26 * soar(t), 0)), tip_L=((0, 0, 0), (0, 10 - 20 * soar(t), 0)),
                          wing_R=((0, 0, 0), (0, 8 + 26 * soar(t), 0)), tip_R=((0, 0, 0), (0, -10 + 20 * soar(t), 0)))
    places = dict(root=(0, 0, 0), body=(0, 0, 0), wing_L=(.08, 0, .02), tip_L=(.43, 0, .02))
    return join(join(body, beak, tail, eyes(.075, -.30, .10, .018)).bone('body'), both(inner), both(outer)), places, 4, pose


def bee():
    body = ball((.10, .15, .10), (0, 0, 0), 'straw', 14, 12).paint(lambda x, y, z: 'line' if int((y + .16) * 16) % 2 else 'straw', True) + ball((.092, .084, .088), (0, -.165, .015), 'straw', 12, 9)
    body += eyes(.043, -.232, .032, .026) + tube([(-.018, -.247, -.012), (0, -.25, -.021), (.018, -.247, -.012)], .0045, 'line', 4, 4)
    body += both(tube([(.026, -.20, .085), (.055, -.25, .14)], .006, 'line', 4, 2) + ball((.015,) * 3, (.055, -.25, .145), 'line', 6, 4))
    body += tube([(0, .14, 0), (0, .20, 0)], [.02, .003], 'line', 5, 2)
    wing = cushion(curve([(.02, -.03), (.15, -.09), (.21, 0), (.13, .06), (.02, .02)], 14, True), .008, 'ice', .003, 1, (), True).move(0, 0, .09)
    pose = lambda t: dict(body=((0, 0, .025 * wave(t, 2)), (0, 5 * wave(t, 1), 0)), wing_L=((0, 0, 0), (0, -30 * wave(t, 12), 0)), wing_R=((0, 0, 0), (0, 30 * wave(t, 12), 0)))
    return body.bone('body') + both(wing.bone('wing_L')), dict(root=(0, 0, 0), body=(0, 0, 0), wing_L=(.02, 0, .09)), 1, pose


def squirrel():
    fur, soft = '#c9713d', 'cream'
    body = ball((.12, .13, .17), (0, .04, .18), fur, 12, 9).paint(lambda x, y, z: mix(fur, soft, .9 * smooth(-.02, -.08, y))).bone('body')
    head = ball((.12, .12, .11), (0, -.05, .42), fur, 12, 9).paint(lambda x, y, z: mix(fur, soft, .9 * smooth(.42, .36, z) * smooth(-.05, -.13, y)))
    head += both(ball((.035, .02, .065), (.07, -.02, .53), fur, 7, 6)) + ball((.022, .016, .016), (0, -.17, .42), 'line', 6, 5)
    head = join(head, eyes(.052, -.145, .45, .022))
    nut = ball((.045, .045, .055), (0, -.14, .25), 'stripe', 8, 6) + ball((.05, .05, .026), (0, -.14, .29), 'trunk', 8, 4)
    paws = both(tube([(.08, -.02, .27), (.05, -.13, .25)], .028, fur, 6, 3)) + both(ball((.05, .09, .035), (.08, -.03, .03), fur, 8, 5))
    tail = tube([(0, .14, .10), (0, .28, .18), (0, .30, .40), (0, .20, .58), (0, .30, .66)], [.05, .10, .13, .11, .03], fur, 10, 14)
    tail.paint(lambda x, y, z: mix(fur, 'orange', .6 * smooth(.2, .6, z)))
    nibble = lambda t: wave(t, 14) * peak(t, .1, .5)
    pose = lambda t: dict(body=(STILL[0], (0, 0, 0)), head=((0, 0, .008 * nibble(t)), (6 * nibble(t), 0, 26 * peak(t, .6, .9))), nut=((0, 0, .014 * nibble(t)), (0, 0, 0)),
                          tail=((0, 0, 0), (10 * wave(t, 1) + 14 * peak(t, .62, .7), 0, 6 * wave(t, 2))))
    places = dict(root=(0, 0, 0), body=(0, .04, .1), head=(0, -.02, .34), nut=(0, -.14, .25), tail=(0, .16, .08))
    return join(body, head.bone('head'), (nut + paws).bone('nut'), tail.bone('tail')), places, 5, pose


def duck():
    one = ball((.17, .26, .14), (0, 0, .08), 'white', 14, 9).bend(lambda x, y, z: (x, y, z + .12 * smooth(.12, .28, y)))
    head = ball((.105, .11, .105), (0, -.20, .33), 'white', 12, 9) + tube([(0, -.15, .14), (0, -.18, .28)], [.09, .075], 'white', 9, 3)
    head += ball((.06, .07, .02), (0, -.32, .31), 'orange', 9, 5) + eyes(.06, -.27, .36, .018)
    wing = both(ball((.03, .17, .08), (.16, .04, .12), 'ice', 9, 6))
    young = [ball((.08, .12, .07), (x, y, .04), 'yellow', 9, 6) + ball((.06, .06, .06), (x, y - .08, .15), 'yellow', 9, 6) + ball((.028, .03, .01), (x, y - .14, .14), 'orange', 6, 4) for x, y in ((-.05, .52), (.07, .82))]
    pose = lambda t: dict(body=((0, 0, .015 * wave(t, 2)), (2 * wave(t, 2, .2), 2 * wave(t, 1), 0)), head=((0, 0, 0), (70 * peak(t, .62, .78), 0, 12 * wave(t, 1))),
                          one=((.03 * wave(t, 2, .1), 0, .014 * wave(t, 3)), (0, 0, 8 * wave(t, 2))), two=((.05 * wave(t, 2, .3), 0, .014 * wave(t, 3, .4)), (0, 0, -8 * wave(t, 2))))
    places = dict(root=(0, 0, 0), body=(0, 0, .05), head=(0, -.14, .15), one=(-.05, .52, 0), two=(.07, .82, 0))
    return join((one + wing).bone('body'), head.bone('head'), young[0].bone('one'), young[1].bone('two')), places, 5, pose


def rabbit():
    fur = '#f1ddc4'
    body = ball((.14, .20, .14), (0, .06, .15), fur, 12, 9) + ball((.065,) * 3, (0, .26, .18), 'white', 8, 6)
    body += both(ball((.055, .12, .05), (.10, .08, .05), fur, 8, 6)) + both(ball((.04, .06, .035), (.07, -.14, .035), fur, 7, 5))
    head = ball((.115, .115, .105), (0, -.15, .31), fur, 12, 9) + both(ball((.05, .05, .04), (.035, -.23, .28), 'white', 8, 6)) + ball((.018, .014, .013), (0, -.275, .305), 'nose', 6, 4)
    ears = both(ball((.035, .022, .14), (.05, -.11, .50), fur, 8, 8).paint(lambda x, y, z: 'pink' if y < -.122 else None).turn(0, 0, 0))
    pose = lambda t: dict(body=((0, 0, 0), (0, 0, 0)), head=((0, 0, .006 * wave(t, 12) * peak(t, 0, .5)), (4 * wave(t, 1), 0, 22 * peak(t, .5, .85))), ears=((0, 0, 0), (14 * peak(t, .55, .62) - 16 * peak(t, .7, .8), 0, 0)))
    places = dict(root=(0, 0, 0), body=(0, .06, .1), head=(0, -.10, .24), ears=(0, -.11, .40))
    places['ears'] = (0, -.11, .40)
    return join(body.bone('body'), join(head, eyes(.075, -.22, .335, .024)).bone('head'), ears.bone('ears')), places, 4, pose


def tanuki():
    """It drums on its belly."""
    fur, dark, soft = '#b08a63', '#5f4636', 'cream'
    body = ball((.20, .18, .22), (0, .03, .23), fur, 14, 10).bone('body')
    tummy = drape(patch(oval(0, .22, .13, .14, 16), soft, 2), body.copy(), lift=.008).bone('body')
    head = ball((.17, .14, .14), (0, -.02, .53), fur, 14, 10)
    patches = both(drape(patch(oval(.075, .545, .055, .045, 12), dark, 1), head.copy(), lift=.006))
    snout = ball((.06, .06, .045), (0, -.15, .49), soft, 9, 7) + ball((.022, .016, .016), (0, -.205, .505), 'line', 6, 5)
    ears = both(ball((.05, .03, .055), (.115, 0, .655), dark, 8, 6))
    leaf = cushion(curve([(0, -.09), (.06, 0), (0, .10), (-.06, 0)], 14, True), .012, 'leaf', .004, 1, (), True).move(0, -.02, .675)
    arm = tube([(.16, -.02, .33), (.20, -.14, .29), (.11, -.20, .26)], [.05, .045, .045], dark, 7, 5)
    feet = both(ball((.065, .09, .04), (.10, -.08, .035), dark, 8, 5)).bone('body')
    tail = tube([(0, .16, .12), (0, .32, .16), (0, .42, .28)], [.07, .10, .05], fur, 9, 8).paint(lambda x, y, z: dark if int((y + z) * 11) % 2 else fur, True)
    drum = lambda t, late: .05 * max(0, wave(t, 4, late)) * (t < .7)
    pose = lambda t: dict(body=((0, 0, .008 * wave(t, 4)), (0, 0, 0)), head=((0, 0, .01 * wave(t, 4)), (4 * wave(t, 2), 0, 10 * wave(t, 1))), tail=((0, 0, 0), (0, 0, 14 * wave(t, 2))),
                          claw_L=((0, -drum(t, 0), drum(t, 0)), (0, 0, 0)), claw_R=((0, -drum(t, .5), drum(t, .5)), (0, 0, 0)))
    places = dict(root=(0, 0, 0), body=(0, .03, .1), head=(0, 0, .42), tail=(0, .16, .12), claw_L=(.16, -.02, .33))
    return join(body, tummy, join(head, patches, snout, ears, leaf, eyes(.075, -.14, .545, .022)).bone('head'), both(arm.bone('claw_L')), feet, tail.bone('tail')), places, 4, pose


def turtle():
    shell_ = ball((.26, .30, .20), (0, .02, .12), 'leaf_deep', 18, 10).bend(lambda x, y, z: (x, y, max(z, .09)))
    shell_.paint(lambda x, y, z: mix('leaf_deep', 'grass_light', .6) if (int(math.atan2(y, x) * 2.55 + 20) + int(z * 13)) % 2 else 'leaf_deep', True)
    rim = cushion(oval(0, .02, .29, .33, 18), .05, 'plank', .02).move(0, 0, .07)
    skin = '#a5d06f'
    head = ball((.085, .10, .08), (0, -.38, .17), skin, 10, 8) + tube([(0, -.24, .11), (0, -.34, .14)], .055, skin, 8, 2) + eyes(.05, -.43, .20, .018)
    leg = lambda x, y: ball((.09, .06, .045), (x, y, .05), skin, 8, 6)
    pose = lambda t: dict(body=((0, 0, .01 * abs(wave(t, 2))), (0, 3 * wave(t, 2), 0)), head=((0, .05 * peak(t, .6, .9), .01 * wave(t, 2)), (0, 0, 14 * wave(t, 1))),
                          one_L=((0, 0, 0), (0, 0, 24 * wave(t, 2))), two_L=((0, 0, 0), (0, 0, -24 * wave(t, 2))), one_R=((0, 0, 0), (0, 0, 24 * wave(t, 2))), two_R=((0, 0, 0), (0, 0, -24 * wave(t, 2))))
    places = dict(root=(0, 0, 0), body=(0, 0, .08), head=(0, -.22, .11), one_L=(.20, -.17, .06), two_L=(.20, .20, .06))
    return join((shell_ + rim).bone('body'), head.bone('head'), both(leg(.28, -.20).bone('one_L')), both(leg(.26, .24).bone('two_L'))), places, 4, pose


def fish():
    body = ball((.06, .17, .09), (0, 0, 0), 'orange', 10, 8).paint(lambda x, y, z: mix('orange', 'cream', smooth(.0, -.07, z)))
    tail = ball((.015, .07, .08), (0, .20, 0), 'red', 6, 5)
    pose = lambda t: dict(body=(STILL[0], (0, 0, 16 * wave(t, 3))))
    return join(body, tail, eyes(.05, -.11, .02, .018)).bone('body'), dict(root=(0, 0, 0), body=(0, 0, 0)), 1, pose


def dolphin():
    skin, soft = '#5f9fd0', 'ice'
    spine = [(0, y, 0) for y in np.linspace(-.75, .75, 9)]
    body = tube(spine, [.05, .13, .19, .22, .21, .18, .13, .08, .04], skin, 14, 16)
    beak = ball((.05, .13, .035), (0, -.84, -.03), skin, 9, 6)
    body = join(body, beak).paint(lambda x, y, z: mix(skin, soft, .95 * smooth(-.02, -.09, z)))
    fin = cushion(curve([(-.14, 0), (.06, .22), (.14, .20), (.10, 0)], 14, True), .035, skin, .012, 1, (), True).turn(90, 0, 90).move(.0175, .02, .18)
    side = ball((.17, .06, .018), (.26, -.25, -.12), skin, 8, 4).turn(0, 0, 0)
    fluke = ball((.17, .075, .02), (.10, .80, 0), skin, 9, 4)
    bend = lambda x, y, z: {'head': smooth(-.05, -.5, y), 'tail': smooth(.05, .5, y), 'body': 1 - smooth(-.05, -.5, y) - smooth(.05, .5, y) + 1e-4}
    whole = join(body, fin, both(side), both(fluke), eyes(.13, -.58, .02, .02))
    pose = lambda t: dict(body=STILL, head=((0, 0, 0), (9 * wave(t, 2), 0, 0)), tail=((0, 0, 0), (16 * wave(t, 2, .2), 0, 0)))
    return whole.bone(bend), dict(root=(0, 0, 0), body=(0, 0, 0), head=(0, -.3, 0), tail=(0, .3, 0)), 1.2, pose


# By its number: the body, how it looks, and its size on the island.
KINDS = {1: (crab, {}, 1), 2: (butterfly, {}, 1.15), 3: (frog, {}, 1), 4: (gull, {}, 1.1), 5: (bee, {}, .8), 6: (squirrel, {}, 1), 7: (duck, {}, 1.15),
         8: (rabbit, {}, 1.05), 9: (turtle, {}, 1.1), 10: (dolphin, {}, 1.15), 11: (butterfly, dict(color='orange', light='yellow'), 1.15), 12: (tanuki, {}, 1)}
# How much larger a dialog shows them
PICTURE = {1: 1.3, 2: 2.1, 3: 2.0, 4: .78, 5: 3.2, 6: 1.5, 7: 1.15, 8: 1.7, 9: 1.4, 10: .7, 11: 2.1, 12: 1.35}
# Nobody's, and always there
WILD = {'ButterflyWhite': (butterfly, dict(color='white', light='yellow'), .8), 'Fish': (fish, {}, 1)}
name_of = lambda number: ''.join(part.capitalize() for part in (KINDS[number][0].__name__, 'Gold' if KINDS[number][1] else ''))


def smoothly(points, length):
    """A curve through (time, value), which comes to rest where it stays."""
    keys = []
    for i, (t, v) in enumerate(points):
        a, b = points[max(0, i - 1)], points[min(len(points) - 1, i + 1)]
        slope = (b[1] - a[1]) / (b[0] - a[0]) if 0 < i < len(points) - 1 and (v - a[1]) * (b[1] - v) > 0 else 0
        keys.append([round(t, 3), round(v, 3), round(slope, 3), round(slope, 3)])
    return [keys]


def way(length, stops, high=lambda t: 0, sideways=False):
    """Stops: (time, x, y); the animal looks where it goes. Between two equal ones it rests."""
    turns, last = [], None
    for (t, x, y), (t2, x2, y2) in zip(stops, stops[1:]):
        if (x, y) == (x2, y2):
            continue
        a = math.degrees(math.atan2(x2 - x, y2 - y))
        while last is not None and a - last > 180:
            a -= 360
        while last is not None and a - last < -180:
            a += 360
        turns += [(t + .12 * (last is not None), a), (t2 - .12, a)]
        last = a
    first, end = turns[0][1], turns[-1][1]
    back = first + round((end - first) / 360) * 360
    turns = [(0, first), *turns[1:], (length, back)] if sideways or turns[-1][0] < length - .2 else [(0, first), *turns[1:]]
    turns = sorted({round(t, 2): a for t, a in turns}.items())
    rises = [(t, high(t / length)) for t in np.linspace(0, length, 2 * round(length) + 1)]
    if sideways:
        turns = [(0, 180), (length, 180)]
    curves = [smoothly([(t, x) for t, x, _ in stops], length), smoothly(rises, length), smoothly([(t, y) for t, _, y in stops], length)]
    level = [[[0, 0, 0, 0]]]
    return {'Name': 'way', 'Loops': True, 'OwnClip': {'Length': length, 'Tracks': [
        {'Path': '', 'Field': 'Position', 'Curves': curves}, {'Path': '', 'Field': 'Rotation', 'Curves': [level, smoothly(turns, length), level]}]}}


def round_trip(length, wide, deep, high, n=16, wobble=0.0):
    """A ring, for those who fly and swim."""
    keys = [(length * i / n, math.tau * i / n) for i in range(n + 1)]
    at = lambda a: (wide * math.sin(a), deep * math.cos(a) + wobble * math.sin(2 * a))
    line = lambda f: [[[round(t, 3), round(f(a), 3)] + [round((f(a + .01) - f(a - .01)) / .02 * math.tau / length, 3)] * 2 for t, a in keys]]
    ahead, last = [], 0
    for t, a in keys:
        (x, y), (x2, y2) = at(a - .01), at(a + .01)
        angle = math.degrees(math.atan2(x2 - x, y2 - y))
        angle += round((last - angle) / 360) * 360
        ahead.append((t, angle))
        last = angle
    turn = [[[round(t, 3), round(v, 2)] + [round((ahead[min(i + 1, n)][1] - ahead[max(i - 1, 0)][1]) / (length / n * (2 if 0 < i < n else 1)), 2)] * 2 for i, (t, v) in enumerate(ahead)]]
    level = [[[0, 0, 0, 0]]]
    return {'Name': 'way', 'Loops': True, 'OwnClip': {'Length': length, 'Tracks': [
        {'Path': '', 'Field': 'Position', 'Curves': [line(lambda a: at(a)[0]), line(high), line(lambda a: at(a)[1])]},
        {'Path': '', 'Field': 'Rotation', 'Curves': [level, turn, level]}]}}


def leap(wide=1.6, high=.95, length=9.0, depth=.7):
    """Out of the water and into it again, then under it for a while."""
    flight = [(0, -wide, -depth, -52), (.35, -.6 * wide, .47 * high, -34), (.75, 0, high, 0), (1.15, .6 * wide, .47 * high, 34), (1.5, wide, -depth, 52),
              (1.6, wide, -3, 52), (length - .1, -wide, -3, -52), (length, -wide, -depth, -52)]
    curve_ = lambda k: smoothly([(f[0], f[k]) for f in flight], length)
    level = lambda v: [[[0, v, 0, 0]]]
    return {'Name': 'way', 'Loops': True, 'OwnClip': {'Length': length, 'Tracks': [
        {'Path': '', 'Field': 'Position', 'Curves': [curve_(1), curve_(2), level(0)]}, {'Path': '', 'Field': 'Rotation', 'Curves': [curve_(3), level(90), level(0)]}]}}


hops = lambda *spans: lambda t: sum(.16 * abs(math.sin(math.pi * 3 * (t - a) / (b - a))) for a, b in spans if a < t < b)
WAYS_OF = dict(
    crab=way(9, [(0, -.7, 0), (1.6, -.7, 0), (3, .6, .05), (4.6, .6, .05), (5.4, .1, -.05), (6.6, .1, -.05), (7.8, -.7, 0), (9, -.7, 0)], sideways=True),
    butterfly=round_trip(9, .95, .6, lambda a: .95 + .22 * math.sin(3 * a) + .12 * math.sin(5 * a + 1), 24, .3),
    frog=way(12, [(0, 0, 0), (4, 0, 0), (4.5, .45, .2), (8, .45, .2), (8.5, .15, -.3), (11.4, .15, -.3), (12, 0, 0)], lambda t: 0),
    gull=round_trip(17, 4.4, 2.6, lambda a: 4.3 + .5 * math.sin(a)),
    bee=round_trip(5, .55, .42, lambda a: .95 + .16 * math.sin(2 * a), 16, .12),
    squirrel=way(14, [(0, 0, 0), (5, 0, 0), (6, 1.1, .3), (10, 1.1, .3), (10.9, .4, -.4), (13, .4, -.4), (14, 0, 0)], hops((5 / 14, 6 / 14), (10 / 14, 10.9 / 14), (13 / 14, 1))),
    duck=round_trip(22, 1.7, .9, lambda a: -.02),
    rabbit=way(15, [(0, 0, 0), (4, 0, 0), (5.4, .9, .5), (9, .9, .5), (10.2, 1, -.4), (13.4, 1, -.4), (15, 0, 0)], hops((4 / 15, 5.4 / 15), (9 / 15, 10.2 / 15), (13.4 / 15, 1))),
    tanuki=way(16, [(0, 0, 0), (9, 0, 0), (10.6, .8, -.2), (13, .8, -.2), (14.6, 0, 0), (16, 0, 0)]),
    turtle=way(30, [(0, 0, 0), (12, 1.2, .2), (15, 1.2, .2), (27, 0, 0), (30, 0, 0)]),
    dolphin=leap(), fish=leap(.45, .5, 5, .3))

# Who lives where: the number, x, y, the steps from which on there is a hint, and whether the place is the water.
HOMES = [(1, 3.9, -4.55, 'S0000_04', False), (2, -3.9, -1.9, 'S0000_07', False), (5, 7.9, -.1, 'S0000_14', False), (4, 9.2, -6.2, 'S0000_16', True), (9, 11.9, -1.9, 'S0002_03', False),
         (3, 2.4, 9.1, 'S0002_08', False), (7, -8.6, -6.0, 'S0002_05', True), (6, -2.7, 12.5, 'S0004_02', False), (10, 15.4, -4.4, 'S0004_10', True),
         (8, 4.3, 21.1, 'S0003_01', False), (11, -7.6, 24.4, 'S0003_04', False), (7, 10.2, 19.6, 'S0006_02', True), (6, 10.0, 31.2, 'S0006_07', False), (4, -10.4, 19.4, 'S0003_02', True), (2, 4.6, 26.8, 'S0009_04', False),
         (12, 35.2, 5.4, 'S0008_04', False), (11, 30.0, 16.0, 'S0010_02', False), (3, 43.4, 8.4, 'S0015_02', False), (8, 54.6, 16.8, 'S0017_02', False), (2, 39.6, 26.0, 'S0011_04', False),
         (9, 48.9, 7.8, 'S0019_02', False), (7, 41.5, -2.6, 'S0010_08', True), (4, 24.5, -1.6, 'S0016_02', True), (10, 56.0, -3.0, 'S0020_02', True)]


def figure(name, size):
    return {'Name': 'Body', 'Transform': {'Angles': [0, 180, 0], 'Scale': [size] * 3}, 'SkinnedMeshRenderer': {'Mesh': name, 'Materials': ['Felt']}, 'Animator': {'Controller': f'{name}Motion'}}


def home(i, number, x, y, step, is_wet):
    kind = KINDS[number][0].__name__
    low = 0 if is_wet else height(x, y)
    wild = 'Fish' if is_wet else 'ButterflyWhite'
    signs = {'Name': 'Wild', 'Active': False, 'Transform': {'Position': [.9, 0, .7]}, 'Children': [{'Name': 'Way', 'Animator': {'Controller': f'Way{WILD[wild][0].__name__.capitalize()}'},
             'AnimationInitialRandomizer': {}, 'Children': [{'Name': wild, 'EnvironmentBiologyBaseController': {}, 'Children': [figure(wild, WILD[wild][2])]}]}]}
    sign = {'Name': 'Hint', 'Active': False, 'Transform': {'Position': [0, 1.1, 0]}, 'BoxCollider': {'Size': [1, 1, .3]}, 'IslandItemColliderData': {'mAttr': 'MEWKIN_HINT', 'mParent': '..'},
            'IslandBillBoard': {'mIconObject': './Icon', 'mScaleBase': 1}, 'Children': [{'Name': 'Icon', 'SpriteRenderer': {'Sprite': 'IslandArt/Hint', 'SortingOrder': 4, 'HasSize': True, 'Size': [.72, .81]}}]}
    return {'Name': f'Home{i}', 'Transform': {'Position': [x, round(low, 3), y]}, 'EnvironmentBiologyBotCreator': {
        'CreateId': number, 'PosObject': './Way', 'HintIcon': './Hint', 'HintDispProgressKey': step, 'HintObject': './Wild', 'HintObjectDispProgressKey': step, 'FlavorTextWordingKey': f'CHARACTER_BIOLOGY_HINT_{number:03}'},
        'Children': [{'Name': 'Way', 'Animator': {'Controller': f'Way{kind.capitalize()}'}, 'AnimationInitialRandomizer': {}}, sign, signs]}


def write_rest():
    for kind, state in WAYS_OF.items():
        with open(os.path.join(TARGET, f'Way{kind.capitalize()}.AnimatorController.json'), 'w') as file:
            json.dump({'Layers': [{'States': [state]}]}, file)
    for number, (_, _, size) in KINDS.items():
        name = name_of(number)
        write_template(f'EnvironmentBiology_{number:04}', {'Name': f'EnvironmentBiology_{number:04}', 'EnvironmentBiologyBaseController': {'PictureSize': PICTURE[number], **({'PictureHeight': .5, 'PictureAngles': [10, 205, 0] if KINDS[number][0] is bee else [35, 215, 0]} if KINDS[number][0] in (butterfly, gull, bee, dolphin) else {})}, 'Children': [figure(name, size)]})
    for name in [*map(name_of, KINDS), *WILD]:
        with open(os.path.join(TARGET, f'{name}Motion.AnimatorController.json'), 'w') as file:
            json.dump({'Layers': [{'States': [{'Name': 'idle', 'Motion': f'{name}/idle', 'Loops': True}]}]}, file)
    write_template('IslandCreatures', {'Name': 'IslandCreatures', 'IslandCreatures': {}, 'Children': [home(i, *one) for i, one in enumerate(HOMES)]})


def write_body(name, make, looks, _):
    clear()
    shape, places, seconds, pose = make(**looks)
    bones = {}
    for bone, at in places.items():
        for side in ('L', 'R') if bone.endswith('_L') else ('',):
            x, y, z = at
            above = 'wing_' + side if bone.startswith('tip') else 'head' if bone == 'ears' else None if bone == 'root' else 'root' if bone in ('body', 'one', 'two') else 'body'
            bones[bone[:-1] + side if side else bone] = (above, (-x if side == 'R' else x, y, z))
    rig = skeleton('creature', bones)
    act(rig, 'idle', seconds, pose, 1 if seconds < 2 else 2, ('throat',))
    body = build(shade(shape, ground=None, reach=.25, much=.5), name, rig)
    export([rig, body], os.path.join(TARGET, name + '.glb'))
    print(f'{name}: {shape.triangles()} triangles', flush=True)
    return body


def portrait(number, body):
    still = frozen(body, 'idle', .12)
    body.hide_render = True
    points = np.array([still.matrix_world @ v.co for v in still.data.vertices])
    low, high = points.min(0), points.max(0)
    path = os.path.join(PICTURES, f'environmentbiology_{number:06}.png')
    os.makedirs(PICTURES, exist_ok=True)
    preview(path, (low + high) / 2, max(.9 * (high[0] - low[0]) + .45 * (high[1] - low[1]), .92 * (high[2] - low[2]) + .4 * (high[1] - low[1])) * 1.15, 24, 28, (192, 192), 24, flat=True, cut_out=True)
    coin(path, '#e9fbff', '#a9e3f2', 'line')


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for number in KINDS:
        if not wanted or name_of(number) in wanted:
            portrait(number, write_body(name_of(number), *KINDS[number]))
    for name in WILD:
        if not wanted or name in wanted:
            write_body(name, *WILD[name])
    if not wanted or 'template' in wanted:
        write_rest()
