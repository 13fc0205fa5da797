"""What the cats wear who come with an offer for the player: `blender -b -P callers.py` writes it, and `-- PICTURE` shows
them."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wardrobe import *  # noqa: E402,F403


def jewel():
    stone = cushion([(-.055, .065), (.055, .065), (.10, .015), (0, -.10), (-.10, .015)], .03, '#43b3dd', .010)
    return stone + cushion([(-.05, .058), (.05, .058), (.035, .022), (-.035, .022)], .012, '#b4ecfa', .003).move(0, 0, .028)


def question():
    hook = tube([(-.052, .045, 0), (-.035, .088, 0), (.012, .102, 0), (.055, .07, 0), (.045, .02, 0), (.005, -.01, 0), (0, -.045, 0)], .019, 'scarf', 7, 16)
    return (hook + ball((.024, .024, .02), (0, -.092, 0), 'scarf', 9, 6)).scale(.95).move(0, 0, .018)


def heart():
    return cushion(curve([(0, .052), (.05, .090), (.098, .05), (.07, -.02), (0, -.095), (-.07, -.02), (-.098, .05), (-.05, .090)], 26, True), .034, 'roof', .012)


def boards(color, emblem):
    """One on each side, with a strap over the back."""
    frame = cushion(oblong(.40, .33, .05), .030, color, .010)
    paper = cushion(oblong(.33, .26, .035), .014, 'cream', .004).move(0, 0, .026)
    side = join(frame, paper, emblem().scale(1.12, 1.12, 1).move(0, 0, .036)).turn(90).turn(0, 0, 90).turn(0, -9, 0).move(.205, 0, .245)
    straps = [tube([(.20, y, .39), (.13, y, .452), (0, y, .472), (-.13, y, .452), (-.20, y, .39)], .020, color, 6, 10, .5) for y in (-.10, .10)]
    whole = join(side, side.copy().turn(0, 0, 180), *straps).move(0, .095, 0)
    whole.bone(lambda x, y, z: {'chest': smooth(.30, -.10, y), 'hips': 1 - smooth(.30, -.10, y)})
    return shade(whole, ground=None, reach=.12, much=.6)


def ballot_box():
    """It stands beside the cat, with a paper on its way in."""
    box = block(.46, .36, .40, '#6fb7d8', .05)
    lid = block(.50, .40, .07, 'white', .025, (0, 0, .39))
    slot = cushion(oblong(.24, .05, .02), .010, '#4a352c', .002).move(0, 0, .458)
    paper = cushion(oblong(.19, .20, .015), .016, 'white', .004).turn(90).turn(0, 7, 0).move(0, .008, .53)
    mark = heart().scale(.62, .62, .5).turn(90).turn(0, 7, 0).move(0, -.006, .565)
    return shade(join(box, lid, slot, paper, mark, heart().scale(1.35, 1.35, 1).turn(90).move(0, -.175, .20)), reach=.3)


CALLERS = dict(CallerAdvert=lambda: boards('yellow', jewel), CallerSurvey=lambda: boards('leaf', question), CallerVote=lambda: boards('pink', heart))


if __name__ == '__main__':
    if '--' in sys.argv:
        clear()
        rig = cats.cat_rig()
        for i, (make, fur) in enumerate(zip(CALLERS.values(), ('snow', 'amber', 'cream'))):
            for shape in (cats.cat(**cats.CATS[fur]), make()):
                made = build(shape, f'cat{i}', rig)
                frozen(made, 'walk', .1, (1.4 * (i - 1), 0, 0), 35)
                made.hide_render = True
        build(ballot_box().move(2.3, 0, 0), 'box')
        preview(sys.argv[-1], (.3, 0, .4), 4.6, 24)
    else:
        for name, make in CALLERS.items():
            clear()
            write(name, make())
        clear()
        export([build(ballot_box(), 'BallotBox')], os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'island', 'BallotBox.glb'))
