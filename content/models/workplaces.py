"""Where the cats of the third land work, and what visitors do there: each place as seen from the middle of its plot."""
from layout import *  # noqa: F401,F403

LANE = -SOUTH_OF                                       # the way before the plot
CATS = ['FarCocoa', 'FarBlue', 'FarCream', 'FarSnow', 'FarRose', 'FarCoal', 'FarLilac', 'FarCalico']


class Plot:
    """Collects named places; what it returns is how fields refer to them."""
    def __init__(self, key):
        self.key, (self.x, self.y), self.children = key, CENTRES[key], []

    def place(self, x, y, high=0):
        x, y = self.x + x, self.y + y
        return [round(x, 3), round(max(height(x, y), -.06) + high, 3), round(y, 3)]

    def add(self, name, x, y, turn=0, high=0, **more):
        self.children.append({'Name': name, 'Transform': {'Position': self.place(x, y, high), 'Angles': [0, turn, 0]}, **more})
        return f'./{name}'

    def opened(self, *things):
        """What is there only while the place is open."""
        self.children.append({'Name': 'Open', 'Active': False, 'Children': list(things)})
        return {'MewkinDummyObject': './Open'}

    def points(self, name, *places):
        return [self.add(f'{name}{i}', *place) for i, place in enumerate(places)]

    def figure(self, name, x, y, turn, high=0, does='idle01', props=(), bones=(), **more):
        """Somebody who may be there in a visitor's place."""
        body = {'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': CATS[len(self.children) % len(CATS)]}, **({'Children': [{'Name': 'root'}]} if bones else {})}
        return self.add(name, x, y, turn, high, Like='CompanionFigure', Active=False, SakuraController={'WaitAnimation': does}, Children=[body, *props], **more)

    def queue(self, *places):
        return {'WaitPosList': [{'TargetPosition': at} for at in self.points('Wait', *places)], 'EntranceObject': self.add('Out', 0, LANE + .4, 180),
                'TargetWayPoint': self.way()}

    def way(self):
        """The place of the lane that is nearest to its middle."""
        places = [place for places in FAIR_WAYS.values() for place in places]
        near = min(range(len(places)), key=lambda i: math.dist(places[i], (self.x, self.y + LANE)))
        return f'../../../WayPointList2/Fair/Way{near}'

    def seats(self, places, does, props=(), front=.8):
        """Visitors jump onto these, and sit as figures do which are seen there."""
        out = []
        for i, (x, y, turn, high) in enumerate(places):
            a = math.radians(turn)
            before = x + front * math.sin(a), y + front * math.cos(a)
            path = {'Points': [self.place(before[0], min(before[1], y) - .5), self.place(*before)], 'TargetInAnimation': 'chair_in', 'TargetOutAnimation': 'chair_out',
                    'WaitAnimationSetting': 'UniqueAction'}
            out.append({'ExecutePosition': self.add(f'Seat{i}', x, y, turn, high), 'DummyAgent': self.figure(f'Guest{i}', x, y, turn, high, does, props, FacilityTargetPos=path)})
        return {'ExecutePosList': out}

    def stands(self, *places):
        """Visitors walk there."""
        return {'ExecutePosList': [{'ExecutePosition': at, 'TargetPosition': at} for at in self.points('Stand', *places)]}


def thing_(name, mesh, x=0, high=0, y=0, **more):
    return {'Name': name, 'Transform': {'Position': [x, high, y]}, 'MeshRenderer': {'Mesh': mesh, 'Materials': ['Scenery']}, **more}


foot_ = lambda size: {'NavigationObstacle': {'Center': [0, .5, 0], 'Size': [size, 2, size]}}       # nobody walks through it
act_ = lambda name, chance, seconds: {'AnimeName': name, 'probability': chance, 'time': seconds}


def tea_house(p):
    tray = thing_('Chaya_Dangoset_Anim', 'DumplingTray', 0, -.3, .78)
    return 'Facility0010Controller', {
        **p.seats([(-.95, -.65, 180, .32), (.95, -.65, 180, .32)], 'chaya_dango_1', [tray]),
        **p.queue((-1.6, -2.5, 20), (-2.4, -2.5, 70), (-3.2, -2.5, 80)),
        'mHostWayPoints': p.points('HostWay', (0, -.45), (0, -1.5)), 'mHostGoalPoints': p.points('HostGoal', (-.3, -1.6), (.3, -1.6)),
        'mHostLookAtPoints': p.points('HostLook', (-.95, -.65), (.95, -.65))}, {}


def dojo(p):
    """Each one to train has a wooden figure before it and somebody who watches."""
    return 'Facility0011Controller', {
        **p.stands((-3.65, .95, 90), (-2.3, -1.4, 90), (3.65, .95, 270)), **p.queue((.6, -2.45, 0), (1.45, -2.5, 280), (2.3, -2.5, 280)),
        'TouristActionDataList': [{'Weight': 5, 'ActionName': 'Dojo_konbo1'}, {'Weight': 3, 'ActionName': 'Dojo_konbo2'}, {'IsSuccess': False, 'Weight': 2, 'ActionName': 'Dojo_konbo3'}],
        'HelperActionDataList': [{'Weight': 1, 'ActionName': 'Dojo_mimamori1'}, {'Weight': 1, 'ActionName': 'Dojo_mimamori2'}]}, {
        39: (-2.2, .45, 250), 40: (-1.65, -.6, 200), 41: (2.2, .45, 110), 'host': (.9, -1.1, 180)}


def bath(p):
    def route(k, start, *way, dive):
        return {'SakuraRouteList': p.points(f'Route{k}Way', start, *way), 'DivePoint': p.add(f'Dive{k}', *dive), 'restAnimName': 'bath_idle'}
    return 'Facility0012Controller', {**p.stands((1.8, -1.9, 0), (-1.8, -1.9, 0)), **p.queue((.5, -2.45, 0), (-.35, -2.5, 80), (-1.2, -2.5, 80)),
        'SakuraMewkinList': [9002, 9003, 9015, 9023], 'SakuraRouteList': [
            route(0, (-.8, 3.2, 270), (-2.3, 3.0), (-2.4, 1.2), (-2.2, -.2), dive=(-.7, -.1, 160, -.12)), route(1, (.8, 3.2, 90), (2.4, 3.0), (2.5, 1.3), (2.1, .2), dive=(.75, .1, 200, -.12))]}, {'host': (-2.5, -1.5, 165)}


def drum(p):
    """The circle turns around the tower. Its first place is at its front when visitors can join there."""
    around, far = [], 2.3
    for i in range(8):
        a = math.radians(195 - 45 * i)
        x, y, turn = far * math.sin(a), far * math.cos(a), (195 - 45 * i - 90) % 360
        body = {'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': CATS[i % len(CATS)]}}
        around.append({'Name': f'Dancer{i}', 'Transform': {'Position': [round(x, 3), 0, round(y, 3)], 'Angles': [0, turn, 0]}, 'Like': 'CompanionFigure', 'Active': False,
                       'SakuraController': {'WaitAnimation': 'bonodori_dance'}, 'Children': [body]})
    center = p.add('Circle', 0, 1.1, Children=around)
    drummer = {'Name': 'Drummer', 'Transform': {'Position': p.place(-.55, .35, 1.17), 'Angles': [0, 50, 0]}, 'Like': 'CompanionFigure', 'MewkinAnimationEvent': {},
               'SakuraController': {'WaitAnimation': 'bonodori_drum'}, 'Children': [{'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': 'FarCocoa'}}]}
    p.children += [{'Name': 'Band', 'Active': False, 'Children': [drummer]},
                   {'Name': 'Taiko', 'Transform': {'Position': p.place(0, .9)}, 'SoundSource': {'Clip': 'Taiko', 'Loops': True, 'PlaysOnEnable': False, 'Flat': True, 'Volume': .5}}]
    return 'Facility0013Controller', {
        'ExecutePosList': [{'ExecutePosition': f'{center}/Dancer{i}', 'DummyAgent': f'{center}/Dancer{i}', 'TargetPosition': p.add(f'Before{i}', .2, -2.0)} for i in range(8)],
        **p.queue((1.0, -2.45, 300), (1.85, -2.5, 280), (2.7, -2.5, 280)), 'bonodoriCenter': center, 'bonodoriWalkEvent': './Band/Drummer', 'taikoAudioSource': './Taiko', 'MewkinDummyObject': './Band'}, {'host': (-2.0, -2.1, 160)}


def mask_stall(p):
    return 'Facility0014Controller', {**p.stands((.75, -.6, 0)), **p.queue((.75, -1.5, 0), (.75, -2.35, 0), (-.1, -2.45, 80))}, {'host': (-.45, 1.05, 180, .3)}


def sushi(p):
    return 'Facility0015Controller', {
        **p.seats([(x, -.4, 0, .34) for x in (-.9, .9)], 'sushi_eat', front=-.8), **p.queue((-1.6, -2.4, 20), (-2.4, -2.5, 70), (-3.25, -2.5, 80)),
        'HostActionList': [act_('sushi_nigiri', 99, 4), act_('sushi_send', 60, 1.5), act_('idle_innocence', 50, 3), act_('sushi_welcome', 30, 2.4)]}, {'host': (0, 1.05, 180, .32)}


def pottery(p):
    return 'Facility0016Controller', {
        **p.stands((-1.45, -.55, 0), (-.55, -.6, 0)), **p.queue((-1.0, -1.5, 0), (-1.0, -2.35, 0), (-1.85, -2.5, 80)),
        'mHelpWayPoints': p.points('HelpWay', (1.05, -.75), (.35, -1.3), (.2, -.45)), 'HelpMewkinKilnPoint': p.add('Kiln', 1.05, .3), 'HelpMewkinShelvesPoint': p.add('Shelves', -.95, .25),
        'HostActionList': [act_('yakimonoya_rokuro', 99, 6), act_('idle_innocence', 60, 4), act_('pamflet_send', 40, 1.4)],
        'CustomerActionList': [act_('island_tourist_lookat', 80, 3.4), act_('idle_innocence', 50, 3), act_('island_normal_buy_color', 60, 1.7)]}, {54: (1.05, -.75, 0), 'host': (2.2, -.9, 180)}


def ninja_dojo(p):
    star = {'SkinnedMeshRenderer': {'Mesh': 'WearHand0060', 'Materials': ['Felt']}}
    p.children += [{'Name': 'Star', 'Active': False, **star}, {**thing_('Box', 'StarBox', .55, 0, .2), 'Active': False}]
    targets = [p.add(f'Target{i}', x, .05) for i, x in enumerate((-1.75, 1.75))]
    p.add('Change', 0, -1.4, 180)
    return 'Facility0017Controller', {
        **p.stands((-1.95, -1.7, 0), (1.95, -1.7, 0)), **p.queue((-1.0, -2.45, 0), (-.15, -2.5, 280), (.7, -2.5, 280)), 'SyurikenTargetList': targets, 'Syuriken': './Star', 'Syurikenbox': './Box',
        'RootMewkinChange': './Change', 'HelpBlueActionList': [act_('syurikendojo_NinjaPose', 80, 3), act_('siro_idle_KUNOICHI', 99, 4), act_('island_tourist_lookat', 50, 3.4)]}, {
        69: (.95, -1.25, 190), 'host': (0, -1.2, 180)}


def castle(p):
    """Its stair leads up at the back; whoever has climbed it stands between the roofs."""
    lists = dict(mSPointMoveList=[(.2, -1.9)], mSPointMoveListA1=[(-1.9, -1.6)], mSPointMoveListA2=[(-2.4, -1.5)], mSPointMoveListA3=[(-3.1, -1.2, 160, .3)], mSPointMoveListA4=[(-1.6, -1.5)],
                 mSPointMoveListC1=[(2.2, -2.35)], mSPointMoveListC2=[(1.6, -1.95)], mSPointMoveListB1=[(0, -1.0)], mSPointMoveListB2=[(0, .4), (0, .9, 180, 1.75)],
                 mSPointMoveListB3=[(0, -.02, 180, 1.75)], mSPointMoveListB4=[(.2, -2.8)])
    seat = {**thing_('Stump', 'Stump'), 'Transform': {'Position': p.place(-3.1, -1.2)}}
    return 'Facility0018Controller', {
        **p.stands((-.5, -2.3, 0), (.9, -2.3, 0)), **p.queue((-1.35, -2.45, 80), (-2.2, -2.5, 80), (-3.05, -2.5, 80)), **{name: p.points(name, *places) for name, places in lists.items()},
        'CastleWaitPosList': p.points('Turn', (.75, -1.3, 280), (1.55, -1.3, 280), (2.35, -1.45, 280), (3.15, -1.6, 280)),
        'MewkinRedPosList': p.points('Red', (-2.2, -.3, 180), (2.3, -.2, 180), (-1.05, .05, 180, 1.75)), 'mDoorRoot': '../Building0', **p.opened(seat)}, {'host': (-2.2, -.3, 180)}


def gate(p):
    fire = {**thing_('Campfire', 'Campfire'), 'Transform': {'Position': p.place(3.1, -1.6)}, 'Children': [FLAMES, smoke(0, .7, 0)], **foot_(.9)}
    return 'Facility0019Controller', {
        **p.stands((.25, -.9, 0), (-1.3, -1.7, 0)), **p.queue((-.5, -2.5, 20), (-1.35, -2.5, 80), (-2.2, -2.5, 80)), 'mSPointMoveListA1': p.points('After', (1.2, -1.6), (2.15, -1.9)),
        'mSPointMoveListB1': p.points('Cheer', (-.8, -1.3)), 'mSPointMoveListB2': p.points('Then', (1.3, -2.45)), 'mPointFire': p.add('Fire', 3.1, -1.6), **p.opened(fire)}, {'host': (.2, .5, 180, .2)}


def catches(water):
    """What bites where the water is as high, and how it is held."""
    fish = dict(FishSmall='Small', FishNormal='Normal', FishBig='Big')
    hold = dict(Small=[0, .55, .56], Normal=[0, .42, .44], Big=[0, 1.12, .05])
    large = {'Have': 'fishing_fished_large', 'HaveLoop': 'fishing_fished_large_loop'}
    return [{**thing_(name, name), 'Active': False} for name in fish], {
        'Water': water, **{f'{kind}Fish': {'Fish': f'./{name}', 'Offset': hold[kind], **(large if kind == 'Big' else {})} for name, kind in fish.items()}}


def fishing(p):
    deck = .36
    angler = {'MewkinBaseController': {'RootBone': './Body/root', 'EquipPointRightHand': './Body'}}
    anglers = [p.figure(f'Angler{i}', x, y, turn, .33, 'fishing_idle_sit', [thing_('Stump', 'Stump', 0, -.33)], True, **angler) for i, (x, y, turn) in enumerate(((-2.1, -5.0, 180), (-3.4, -4.9, 190), (3.4, -6.0, 180)))]
    spots = [(-.3, -6.0, 270), (.3, -7.0, 90), (0, -7.75, 180)]
    bites, settings = catches(0)
    p.children += bites
    return 'Facility0008Controller', {
        **p.stands((.2, -1.9, 0)), **p.queue((1.0, -2.35, 300), (1.85, -2.5, 280), (2.7, -2.5, 280)), 'MainActionPosition': p.add('Counter', .2, -1.0, 180),
        'FishingPlaces': [{'ExecutePosition': p.add(f'Spot{i}', *spot, deck), 'WayPoints': p.points(f'Spot{i}Way', (0, -3.3), (0, -4.4), (0, -4.9, 0, deck))} for i, spot in enumerate(spots)],
        'HostMewkinWayPoint': p.points('HostWay', (-.9, -1.1)), 'HostMewkinWorkPoint': p.points('HostWork', (-1.6, -.8, 0), (1.7, -.9, 0), (-2.4, -1.5, 200)),
        'DummyMewkins': anglers, 'Fishing': settings}, {'host': (.2, -1.0, 180)}


def slide_tower(p):
    return 'Facility0021Controller', {
        **p.stands((-.9, -2.4, 0)), **p.queue((-1.75, -2.5, 70), (-2.6, -2.5, 80)), 'SectionController': '..', 'mSlideWayPointList': p.points('SlideWay', (-1.0, -1.9)),
        'mWaitPointListForSlide': [{'TargetPosition': at} for at in p.points('Turn', (-1.0, -.9), (-1.75, -1.25), (-2.5, -1.55))], 'mSlideEntrance': p.add('Entrance', -.5, -.5),
        'INPoint': p.add('Below', 0, .5), 'OUTPoint': p.add('Above', 0, .9, 0, 2.37), 'mSlideSetPoint': p.add('Top', 0, 1.5, 0, 2.37),
        'mSlideQuitWayPointList': p.points('Quit', (1.9, -2.5), (.6, -2.9))}, {'host': (2.6, -1.1, 200)}


def lookout(p):
    """Visitors look at it, are glad, and go on."""
    glad = [{'AnimationType': does, 'EmotionType': feels} for does, feels in (('pawmo_04_041_interest_highposition', 'Heart'), ('pawmo_04_041_interest_lowposition', 'Shine'), ('dance', 'Note'))]
    return f'Facility{p.key[1:]}Controller', {**p.stands((-.75, -2.0, 0), (.8, -2.1, 0)), **p.queue((1.75, -2.45, 280)), 'EntranceAnimations': glad}, {}


WORKPLACES = dict(S0010=tea_house, S0011=dojo, S0012=bath, S0013=drum, S0014=mask_stall, S0015=sushi, S0016=pottery, S0017=ninja_dojo, S0018=castle, S0019=gate, S0008=fishing, S0021=slide_tower, **dict.fromkeys(('S0020', 'S0022', 'S0023', 'S0024', 'S0025'), lookout))


# Buildings besides the first one, by their number: their template, and where they stand
MORE_BUILDINGS = dict(S0011={6: ('Mokujin', -1.5, -1.4, 270), 7: ('Mokujin', -2.85, .95, 270), 8: ('Mokujin', 2.85, .95, 90)})


def more_buildings(keyword):
    """Their records, with empty ones for the numbers between, and their places."""
    plot, own = Plot(keyword), MORE_BUILDINGS.get(keyword, {})
    infos = [{'BuildingOrigin': plot.add(f'Building{i}', *own[i][1:]), 'CompletionObjectTemplateKeys': [own[i][0]]} if i in own else {} for i in range(1, max(own, default=0) + 1)]
    return infos, plot.children


def between(first, last=None):
    """There from one step of the island to another."""
    return [{'StartProgress': f'../../Places/{first}', **({'EndProgress': f'../../Places/{last}'} if last else {})}]


def rice_cakes(p):
    """Where the builders rest, and what the cakes for the feast are made with; one pestle is much too large."""
    show = {'CreateAnimKind': 'NORMAL', 'CleanAnimKind': 'NORMAL', 'CreateSoundKind': 'BUILDING_PUT_GENERAL', 'CleanSoundKind': 'CLEAN_PUT_GENERAL', 'DelayTimeOut': .6}
    things, infos = [], []
    for kind, name, mesh, x, y, turn, size, first, last in (
            ('Umbrella', 'Shade', 'Parasol', -3.5, -1.75, 0, 1, 2, 5), ('Bench', 'Bench', 'Bench', 3.5, -2.0, -15, 1, 3, 6), ('Usu', 'Usu', 'Mortar', 3.65, .55, 0, 1, 5, 8),
            ('Kine', 'Kine', 'Pestle', 3.7, -.25, 20, 1, 6, 8), ('BigKine', 'BigKine', 'Pestle', 3.3, -1.5, 60, 2.4, 7, 7)):
        things.append({**thing_(name, mesh), 'Active': False, 'Transform': {'Position': p.place(x, y), 'Angles': [0, turn, 0], 'Scale': [size] * 3}})
        infos.append({'ObjectType': kind, 'ParentObject': '.', 'UniqueObjectName': name, 'ExistProgressList': between(f'S0010_0{first}', f'S0010_0{last}'), **show})
    return {'UniqueProgressList': infos}, things


def training(p):
    """Somebody to throw at."""
    return {'SpecificSectionObjectInfoList': [{'idx': 0, 'ParentObject': '.', 'UniqueObjectName': 'Mokujin', 'UniqueObjectTransform': './Training',
                                               'ExistProgressList': between('S0017_05'), 'CreateSoundKind': 'BUILDING_WOOD', 'DelayTimeOut': .6}]}, [
        {'Name': 'Training', 'Transform': {'Position': p.place(-3.1, -1.5), 'Angles': [0, 200, 0]}}]


def lanterns(p):
    return {'UniqueProgressList': [{'ObjectType': 'Tyotin', 'ParentObject': '../../Places/S0013_05/ObjectControl/OffToOn', 'UniqueObjectName': 'PaperLanterns',
                                    'ExistProgressList': between('S0013_07'), 'DelayTimeOut': 1}]}, []


def sushi_table(p):
    """It turns once a story has said so. Its fish come out of a barrel."""
    at = {'Position': p.place(2.0, -2.35)}
    bites, settings = catches(at['Position'][1] + .35)
    names = ['SushiTable', 'SushiPlate1', 'SushiPlate2', 'SushiPlate3']
    show = {'CreateAnimKind': 'NORMAL', 'CreateSoundKind': 'BUILDING_PUT_GENERAL', 'DelayTimeOut': .6}
    turning = {'Name': 'TurningTable', 'Active': False, 'Transform': at, 'ObjectRotate': {'pos': [0, .25, 0]}, 'Children': [thing_(name, f'{name}Body') for name in names]}
    return {'Fishing': settings, 'RotateTableOff2OnObject': './TurningTable', 'RotateTableOn2OffObject': './Table', 'UniqueSectionObjectInfoList': [
        {'ObjectType': kind, 'ParentObject': './Table', 'UniqueObjectName': name, 'UniqueObjectTransform': './TablePlace', 'ExistProgressList': between(f'S0015_0{step}', 'S0015_08'), **show}
        for kind, name, step in zip(('Table', 'Sushi1', 'Sushi2', 'Sushi3'), names, (4, 5, 6, 7))]}, [{'Name': 'Table'}, {'Name': 'TablePlace', 'Transform': at}, turning, *bites]


OWN = dict(S0010=rice_cakes, S0011=lambda _: ({}, []), S0013=lanterns, S0015=sushi_table, S0017=training)     # what other sections don't have


def own(keyword):
    """The class of the section with its fields, and what they are about."""
    fields, things = OWN[keyword](Plot(keyword)) if keyword in OWN else ({}, [])
    return f'IslandSection{keyword[1:] if keyword in OWN else "Base"}Controller', fields, things


def workplace(keyword):
    """The facility of a section, and where those who work there live: by the number of the cat, or its host."""
    plot = Plot(keyword)
    kind, fields, workers = WORKPLACES[keyword](plot)
    homes = {who: {'Name': f'Home{who}', 'Transform': {'Position': plot.place(place[0], place[1], place[3] if len(place) > 3 else 0), 'Angles': [0, place[2], 0]}} for who, place in workers.items()}
    return {'Name': 'Facility', kind: fields, 'Children': plot.children + list(homes.values())}, list(workers)
