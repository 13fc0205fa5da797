// Before a stage with several boards.
PREFAB_IN basil StoryBasil (600,-60,0) 0.2 1
WAIT 0.9
3D_CHARACTER_TEXT 0 basil ISLANDSTORY0000_S13_BOARDS 1 R1
WINDOW_OFF
END
CLEAN
