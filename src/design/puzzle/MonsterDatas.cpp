/*
 * Lists the fields of a monster and of the table that holds them.
 */
#include "design/puzzle/MonsterDatas.h"

DESCRIBE(MonsterDatas::MonsterData, FIELD(id), FIELD(template_3d), FIELD(wording_name), FIELD(face_image),
         FIELD(puzzle_atlas), FIELD(puzzle_image), FIELD(priority_attack), FIELD(priority_bgm), FIELD(default_failter));
DESCRIBE(MonsterDatas, FIELD(datas));
