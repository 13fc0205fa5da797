"""Where stories play on the island: `blender -b -P stories.py` writes the places on which their characters stand, and the
cameras that see them. Scripts call both by these names."""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from layout import *  # noqa: E402,F403

# By section. A place is x and y; a view is from where, at what, each with its height, and how much of it is seen.
STAGES = {
    0: (dict(Left=(-5.3, .55), Right=(-3.7, .55), Way=(-2.3, .55), Away=(-.6, -1.4), Behind=(-6.3, 1.2),
             WellLeft=(-1.15, -.35), WellRight=(1, -.35), WellFar=(2, .55), WellNear=(1.9, -1.1), Knock=(-.45, -.8), Lamp=(-2.5, -.3),
             BeachLeft=(-1.5, -3.3), BeachRight=(.85, -3.3), BeachFar=(1.9, -3.6),
             BottleLeft=(-11.3, -.7), BottleRight=(-9.4, -.5)),
        dict(House=((-5.4, 2.9, -7.9), (-4.3, .75, .9), 24), Well=((.5, 3.1, -9.6), (0, .75, .2), 24),
             Feast=((.6, 3.6, -11.4), (.3, .75, .2), 24), Beach=((.3, 2.9, -12.4), (.1, .65, -2.9), 22),
             Bottle=((-10.1, 2.9, -10.2), (-10.3, .65, -.8), 22))),
    2: (dict(Left=(4.2, 1), Right=(5.8, 1), Way=(2.6, .4), Away=(.8, -1)),
        dict(House=((2.4, 3, -7.6), (4.8, .75, 1.3), 24))),
    4: (dict(Left=(8.2, 3.1), Right=(9.6, 3.2), Way=(7.4, 3.9), Away=(6.5, 4.6), Beside=(7.25, 3.8), Bridge=(.7, 12.5)),
        dict(House=((8.5, 2.1, -.5), (8.5, .7, 3.3), 41))),
    3: (dict(Left=(-5.2, 22.5), Right=(-3.6, 22.4), Way=(-2.1, 22.4), Away=(-8.4, 22.6), Behind=(-6.6, 23.4)),
        dict(House=((-2.9, 2.9, 13.6), (-3.3, .75, 22.8), 25))),
    6: (dict(Left=(5.9, 22.5), Right=(7.6, 22.5), Way=(4.3, 22.2), Away=(3.2, 23.7)),
        dict(House=((5.0, 3.0, 15.0), (6.2, .6, 23.4), 26))),
    9: (dict(Left=(.9, 28.9), Right=(2.4, 28.9), Way=(-.6, 28.8), Away=(-2.4, 28.2), Behind=(3.7, 28.4)),
        dict(House=((1.2, 3.9, 20.3), (1.6, .75, 29.4), 27))),
    7: (dict(Left=(-8.9, 5.2), Right=(-7.5, 5.2), Way=(-10.1, 5.0), Away=(-5.9, 5.6)),
        dict(House=((-7.9, 4.9, -2.6), (-8.2, .55, 5.6), 25))),
}
# Between the plots of the third land one looks along the lanes.
for keyword, (x, y) in CENTRES.items():
    STAGES[int(keyword[1:])] = (dict(Left=(x - .9, y - 2.6), Right=(x - .2, y - 3.75)),
                                dict(House=((x - 6.4, 2.6, y - 4.3), (x + .2, .55, y - 2.1), 34)))
# Cats fish off a stump at the shore, and out of a barrel.
STAGES[8][0].update(Stump=(26.6, .1, .33), Beside=(25.35, .45))
STAGES[8][1].update(Shore=((21.4, 2.3, -4.4), (26.1, .6, 0), 30))
STAGES[20][0].update(Hidden=(55.1, 11.2), Near=(55.2, 10.15))            # from somebody who counts
STAGES[15][0].update(Barrel=(34.5, 10.5), Beyond=(33.9, 11.4))


def place(name, x, y, high=0):
    return {'Name': name, 'Transform': {'Position': [x, round(height(x, y) + high, 3), y]}}


def view(name, eye, target, field):
    x, h, y = (b - a for a, b in zip(eye, target))
    angles = [round(math.degrees(math.atan2(-h, math.hypot(x, y))), 2), round(math.degrees(math.atan2(x, y)), 2), 0]
    return {'Name': name, 'Transform': {'Position': eye, 'Angles': angles}, 'ShowCamera': {'Priority': 0, 'FieldOfView': field}}


stages = [{'Name': str(section), 'Children': [place(name, *at) for name, at in places.items()]
           + [view(name, *shot) for name, shot in views.items()]} for section, (places, views) in STAGES.items()]
focus = {'Name': 'Focus', 'ShowCamera': {'Enabled': False, 'Priority': 110, 'FieldOfView': 24}}
text = json.dumps([{'Name': 'Stories', 'StoryStage': {'StoryMewkinFocusCamera': './Focus'}, 'Children': [*stages, focus]}])
with open(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'island', 'IslandStories.template'), 'w') as file:
    file.write(text.replace('{"Name": ', '\n{"Name": ').replace('[\n', '[', 1) + '\n')
