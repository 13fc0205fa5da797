"""What the market offers for a while: baskets for beginners and for those who lack something, and the box of jewels.

`blender -b -P gifts.py -- FOLDER` makes all pictures, `-- FOLDER Hearts` only this one."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from goods import *  # noqa: E402,F403


def heart(size=.3, color='#ee3f58'):
    """A life, round as a pillow."""
    line = [(16 * math.sin(a) ** 3 / 16, (13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(4 * a)) / 16 + .12) for a in np.linspace(0, math.tau, 40)[:-1]]
    return cushion([(size * x, size * y) for x, y in line][::-1], size * .34, color, size * .15, 4, (), True).turn(90)


def bow(color, knot, z=.34):
    return [ball((.17, .06, .10), (s * .16, -.62, z), color, 12, 8).turn(0, -s * 10) for s in (-1, 1)] + [ball(.07, (0, -.64, z), knot, 9, 7)]


def hearts():
    """Lives for a long evening."""
    spots = ((-.48, .16, .80, -16, .27), (0, .20, 1.00, 4, .30), (.48, .16, .80, 18, .27), (-.27, -.10, .74, -8, .28), (.27, -.12, .74, 10, .28), (0, -.32, .66, 0, .23))
    pillow = ball((.74, .52, .18), (0, 0, .40), '#f7b8b0', 20, 8)
    return shade(join(weave(.82, .58, .50), pillow, *[heart(s).turn(-14, t).move(x, y, z) for x, y, z, t, s in spots], *bow('pink', 'red', .30)), reach=.4)


def bomb(size, color):
    body = ball((size, size, size), (0, 0, 0), color, 20, 14).paint(lambda x, y, z: 'white' if abs(z) < size * .22 else None, crisp=True)
    return join(body, tube([(0, 0, size * .9), (size * .1, 0, size * 1.25), (size * .35, 0, size * 1.4)], size * .08, 'straw', 6, 6), ball(size * .14, (size * .4, 0, size * 1.42), 'yellow', 9, 7))


def boosters():
    """Whatever a hard stage needs."""
    rockets = [rocket(1.45).turn(6, -20).move(-.38, .12, .26), rocket(1.2).turn(8, 24).move(.44, .16, .28)]
    bombs = [bomb(.25, 'scarf').move(.04, -.06, .50), bomb(.19, 'red').move(-.40, -.22, .44), bomb(.17, 'yellow').move(.40, -.24, .42)]
    return shade(join(*slats(1.34, .92, .42), *straw_bed(1.26, .84, .26), *rockets, *bombs, paw_mark(0, -.505, .215, .13, 'red')), reach=.35)


def welcome():
    """For those who have just come."""
    stones = [s.move(-.02, -.02, .42) for s in heap(.62, .44, .36, .115, 21)]
    pole = tube([(.40, .26, .3), (.46, .30, 1.46)], .028, 'wood', 7, 5)
    flag = cushion([(0, 0), (.50, .17), (0, .36)], .03, 'red', .01, 1, (), True).turn(90).move(.46, .30, 1.08)
    return shade(join(weave(.82, .58, .48), *stones, rocket(1.2).turn(6, -18).move(-.42, .14, .36), heart(.22).turn(-10, 8).move(.34, -.12, .78), pole, flag, *bow('scarf', 'white')), reach=.4)


def box(filling):
    """Empty, nearly so, half full, or full to the brim."""
    few = (((-.22, -.10, .62), (24, 20, 0)), ((.06, .06, .62), (-18, 30, 40)), ((.27, -.16, .62), (20, -28, 10)), ((-.02, -.22, .60), (10, -12, 70)))
    stones = ([], [gem(.118, 70 + k).turn(*t).move(*p) for k, (p, t) in enumerate(few)], [s.move(0, -.02, .57) for s in heap(.50, .26, .17, .118, 5)], [s.move(0, -.02, .50) for s in heap(.66, .41, .40, .118, 5)])[filling]
    return shade(join(*open_chest(), block(1.30, .78, .03, '#5a3420', .01, (0, 0, .525)), *stones), reach=.4)


GIFTS = dict(Hearts=hearts, Boosters=boosters, Welcome=welcome, BoxEmpty=lambda: box(0), BoxLow=lambda: box(1), BoxHalf=lambda: box(2), BoxFull=lambda: box(3))
if __name__ == '__main__':
    what = sys.argv[sys.argv.index('--') + 1:]
    for name in what[1:] or GIFTS:
        clear()
        kit.FINE = 1.4
        shape = GIFTS[name]()
        build(shape, name)
        same = [(-.82, -.58, .05), (.82, .5, .05), (0, .56, 1.28)] if name.startswith('Box') else None
        frame([shape], f'{what[0]}/{name}.png', 24, 0, (500, 500), box=same)
