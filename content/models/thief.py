"""What the thief cat wears, which bends with the cat: `blender -b -P thief.py`."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wardrobe import *  # noqa: E402,F403

GREEN = '#3f8f6b'
cloth = lambda x, y, z: 'cream' if math.sin(x * 40 + 1) * math.sin(z * 40) * math.cos(y * 36) > .42 else GREEN


def hood():
    """Over the head and under the chin, where it is tied."""
    out = ball((.425, .350, .352), (0, -.190, .650), GREEN, 26, 18, 2.25)
    out.drop(lambda middle, normal: middle[1] < -.30 + .55 * max(0, middle[2] - .70) or (middle[1] < -.36 and middle[2] < .84)).paint(cloth)
    edge = tube([(.36 * math.cos(a), -.335 + .11 * max(0, math.sin(a)), .645 + .315 * math.sin(a)) for a in np.linspace(-math.pi / 2, 3 * math.pi / 2, 34)], .026, GREEN, 6, 34, tips=False)
    knot = ball((.05, .045, .045), (0, -.40, .345), GREEN, 8, 6) + ball((.085, .03, .04), (-.09, -.40, .315), GREEN, 8, 6).turn(0, 0, 0) + ball((.085, .03, .04), (.09, -.40, .315), GREEN, 8, 6)
    return join(out, edge, knot).bone('head')


def sack():
    bag = ball((.21, .20, .20), (0, .20, .50), GREEN, 18, 12).paint(cloth)
    strap = tube([(-.10, .10, .52), (-.17, -.08, .40), (-.04, -.23, .33), (.13, -.16, .38), (.12, .06, .50)], .035, GREEN, 7, 16)
    fish = ball((.04, .13, .05), (.05, .17, .74), 'scarf', 9, 7).turn(0, 0, 0) + ball((.015, .05, .06), (.05, .31, .77), 'scarf', 7, 5)
    return join(bag, strap, fish).bone('chest')


if __name__ == '__main__':
    clear()
    write('ThiefGear', shade(join(hood(), sack()), ground=None, reach=.15))
