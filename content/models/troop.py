"""What the cats hold who lend a hand on the island: `blender -b -P troop.py`."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wardrobe import *  # noqa: E402,F403


def broom():
    stick = tube([(0, 0, -.22), (0, 0, .46)], [.020, .020], 'plank', 7, 4)
    straws = spin(((.035, -.22), (.06, -.28), (.12, -.46), (.10, -.48), (.02, -.47)), 'straw', 12).scale(1.25, .62, 1)
    straws.bend(lambda x, y, z: (x, y, z + .05)).paint(lambda x, y, z: mix('straw', 'stripe', .35 * (int(math.atan2(y, x) * 4 + 20) % 2)))
    return held(join(stick, straws).scale(1.5).turn(14, 0, 0).move(0, -.02, .06))


def can():
    """For watering."""
    body = spin(((.10, 0), (.115, .02), (.11, .18), (.095, .18), (.09, .05), (0, .05)), 'scarf', 14)
    spout = tube([(.09, 0, .05), (.20, 0, .12), (.26, 0, .22)], [.03, .022, .034], 'scarf', 7, 6)
    grip = tube([(-.10, 0, .15), (-.18, 0, .11), (-.11, 0, .03)], .016, 'yellow', 5, 8)
    return held(join(body, spout, grip).scale(1.35).turn(0, 0, -90).move(0, -.03, -.06))


if __name__ == '__main__':
    for name, make in dict(TroopBroom=broom, TroopCan=can).items():
        clear()
        write(name, make())
