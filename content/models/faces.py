"""Portraits of all companions, for lists: `blender -b -P faces.py` takes them of the bodies that the game has."""
import glob
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *  # noqa: E402,F403

np.bool = bool                                         # which this importer still asks for
BUNDLES = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles')
TARGET = os.path.join(BUNDLES, 'characters', 'IconResidentAtlas.atlas')


def meshes(thing):
    """What a companion is made of, from its template."""
    own = [thing['SkinnedMeshRenderer']['Mesh']] if 'Mesh' in thing.get('SkinnedMeshRenderer', {}) else []
    return own + [mesh for child in thing.get('Children', []) for mesh in meshes(child)]


def portrait(path, names):
    clear()
    for name in names:
        bpy.ops.import_scene.gltf(filepath=os.path.join(BUNDLES, 'characters', name + '.glb'))
    paint = material()
    for body in [o for o in bpy.data.objects if o.type == 'MESH']:
        body.data.materials.clear()
        body.data.materials.append(paint)
        body.data.color_attributes[0].name = 'Color'
        if 'drop' in body.vertex_groups:                # no sweat
            calm = body.modifiers.new('calm', 'MASK')
            calm.vertex_group, calm.invert_vertex_group = 'drop', True
    preview(path, (0, 0, .79), .98, 8, 14, (144, 144), 24, flat=True, cut_out=True)


if __name__ == '__main__':
    os.makedirs(TARGET, exist_ok=True)
    with open(os.path.join(BUNDLES, 'tables', 'BLTIN_MewkinData.table')) as table:
        cats = json.load(table)['mewkininfolist']
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for cat in cats:
        file = os.path.join(BUNDLES, 'companions', f'BLTIN_Mewkin_{cat["templateid"]:04}.template')
        if os.path.exists(file) and (not wanted or str(cat['mewkinid']) in wanted):
            in_trouble = cat['mewkincategory'] == 0 and cat['pictdisptype'] == 0
            with open(file) as template:
                portrait(os.path.join(TARGET, f'resident_{cat["mewkinid"]:06}.png'), meshes(json.load(template)[0]) + ['CatMud'] * in_trouble)
