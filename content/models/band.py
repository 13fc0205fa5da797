"""What the cats hold or turn in the places of the island: `blender -b -P band.py` writes the instruments of the band and the
booklets of the flower shop, which move with the bones of a cat."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wardrobe import *  # noqa: E402,F403

GOLD = ('straw', '#ffe79a')


def horn():
    """From the mouth down between the paws, its bell to the front."""
    pipe = tube([(0, -.47, .452), (0, -.56, .445), (0, -.66, .40), (0, -.74, .32), (0, -.80, .24)], [.022, .024, .028, .036, .052], GOLD[0], 10, 14)
    bell = spin(((.045, 0), (.06, .05), (.10, .10), (.155, .125), (.16, .14), (.10, .11), (.03, .04)), GOLD[0], 18)
    bell.paint(lambda x, y, z: '#a8743a' if math.hypot(x, y) < .11 and z < .115 and z > .03 and math.hypot(x, y) < .5 * z + .035 else None)
    ring = tube([(.07 * math.cos(a), -.67, .36 + .07 * math.sin(a)) for a in np.linspace(0, math.tau, 15)], .018, GOLD[0], 7, 15, tips=False)
    return shade(pipe + bell.turn(118).move(0, -.79, .25) + ring, ground=None, reach=.1, much=.7).bone('head')


def jembe():
    """Stands before the cat."""
    body = spin(((.10, 0), (.085, .10), (.115, .20), (.165, .31), (.168, .325)), 'plank', 18)
    body.paint(lambda x, y, z: ('red', 'cream', 'scarf')[int(math.degrees(math.atan2(y, x)) // 30) % 3] if .17 < z < .24 else None, crisp=True)
    skin = spin(((.170, .315), (.172, .335), (.02, .345)), 'cream', 18)
    cords = [tube([(.17 * math.cos(a), .17 * math.sin(a), .32), (.10 * math.cos(a + .25), .10 * math.sin(a + .25), .13)], .007, 'white', 4, 2) for a in np.linspace(0, math.tau, 11)[:-1]]
    return shade(join(body, skin, *cords), reach=.15).move(0, -.385, 0).bone('root')


def ukulele():
    """Before the belly, which is below while the cat stands on four paws."""
    waist = [(-.15, 0), (-.11, .085), (-.03, .068), (.04, .062), (.10, .052), (.115, 0), (.10, -.052), (.04, -.062), (-.03, -.068), (-.11, -.085)]
    box = cushion(curve(waist, 24, True), .06, 'scarf', .02)
    hole = cushion(oval(-.01, 0, .032, .032, 12), .008, 'line', .002).move(0, 0, .058)
    neck = block(.23, .036, .028, 'trunk', .008).move(.21, 0, .042) + block(.06, .055, .03, 'wood', .01).move(.345, 0, .042)
    strings = [tube([(-.07, k * .009, .072), (.33, k * .006, .073)], .003, 'white', 3, 2) for k in (-1.5, -.5, .5, 1.5)]
    whole = join(box, hole, neck, *strings).scale(1.25).turn(180, 0, 0).turn(0, 0, 14)
    return shade(whole, ground=None, reach=.1, much=.6).move(.02, -.13, .10).bone('chest')


def maracas():
    """One in each front paw."""
    one = tube([(0, 0, -.06), (0, 0, .14)], .016, 'cream', 7, 4) + ball((.068, .068, .085), (0, 0, .21), 'red', 14, 9)
    one.paint(lambda x, y, z: 'yellow' if .19 < z < .23 and math.hypot(x, y) > .04 else None, crisp=True)
    right = held(one)
    return right + right.mirrored()


def doublebass():
    """Larger than whoever plays it; it stands at the left side, and its bow lies in the right paw."""
    waist = [(0, -.02), (.15, .02), (.185, .13), (.115, .25), (.12, .31), (.145, .38), (.09, .47), (0, .49), (-.09, .47), (-.145, .38), (-.12, .31), (-.115, .25), (-.185, .13), (-.15, .02)]
    box = cushion(curve(waist, 30, True), .14, 'roof_deep', .045).turn(90)
    box.paint(lambda x, y, z: mix('trunk', 'roof', smooth(.25, .05, math.hypot(x, z - .22))))
    neck = block(.045, .04, .46, 'line', .01).move(0, -.13, .44) + ball((.04, .035, .05), (0, -.13, .93), 'wood', 9, 6)
    bridge_ = block(.10, .03, .04, 'cream', .008).move(0, -.155, .19)
    strings = [tube([(k * .012, -.175, .10), (k * .007, -.16, .90)], .0035, 'white', 3, 2) for k in (-1.5, -.5, .5, 1.5)]
    stand = tube([(0, -.07, -.07), (0, -.07, .0)], .012, 'stone', 5, 2)
    bass = join(box, neck, bridge_, *strings, stand).move(0, 0, .08).turn(6, 8, 20).move(.24, -.26, 0).bone('root')
    bow_ = tube([(-.10, 0, 0), (.10, 0, .012), (.32, 0, 0)], .010, 'wood', 6, 6) + tube([(-.08, 0, -.022), (.31, 0, -.016)], .005, 'white', 4, 2)
    return shade(bass, reach=.2) + shade(bow_.move(-.105, -.17, .07).bone('paw_R'), ground=None, reach=.1)


def pamphlet(color):
    """Folded, with a flower on it."""
    def make():
        sheet = lambda turn: block(.17, .012, .24, 'cream', .004).move(.085 if turn > 0 else -.085, 0, 0).turn(0, 0, turn)
        cover = block(.13, .006, .07, color, .002).move(.085, -.011, .155).turn(0, 0, 24)
        return held(join(sheet(24), sheet(-24), cover, blossom(.045, color).turn(78).move(-.075, -.05, .12)).move(0, 0, .02))
    return make


THINGS = dict(Horn=horn, Jembe=jembe, Ukulele=ukulele, Maracas=maracas, DoubleBass=doublebass,
              WearHand0023=pamphlet('flower'), WearHand0024=pamphlet('scarf'), WearHand0025=pamphlet('yellow'))

if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for name, make in THINGS.items():
        if not wanted or name in wanted:
            clear()
            write(name, make())
