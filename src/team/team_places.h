// The places of the line-up, of its reinforcements, and of what a hero wears.
#pragma once

enum EM_FormationPos {
  eFormationPos_Main,  // the leader
  eFormationPos_Assist1,
  eFormationPos_Assist2,
  eFormationPos_Assist3,
  eFormationPos_Assist4,
  eFormationPos_Assist5,
  // The line-up page has buttons for these two as well; nobody stands there.
  eFormationPos_Pet,
  eFormationPos_Reinforce,
  eFormationPos_INVALID
};

enum EM_ReinforcePos {
  eReinforcePos_B1,
  eReinforcePos_B2,
  eReinforcePos_B3,
  eReinforcePos_B4,
  eReinforcePos_B5,
  eReinforcePos_B6
};

// As the tables number them.
enum EM_EquipPart {
  eEquipPart_NONE,
  eEquipPart_Weapon,
  eEquipPart_Armour,
  eEquipPart_Helmet,
  eEquipPart_Belt,
  eEquipPare_MagicLeft,  // the two treasures
  eEquipPare_MagicRight,
  eEquipPart_INVALID
};
