-- Every house has the same thirteen kinds under names of its own. All are healed for nothing, so that nobody pays for
-- those who get up on the field.
UPDATE base_soldier SET
  RaceType = Type / 1000 - 120,
  PreBuildingID = CASE WHEN Type / 100 % 10 = 4 THEN 10008 ELSE 10009 END,
  (FeatureName, PreBuildingLevel, AttackDamage, Damage, DefendInfantry, DefendCavalry, DefendArchers, DefendMage, Speed,
    Population, Carry, GrainCosts, IronCosts, SecondCosts, TreatCosts, Persistence, PopulationKills, SpaceCosts, Desc) =
  (SELECT FeatureName, PreBuildingLevel, AttackDamage, Damage, DefendInfantry, DefendCavalry, DefendArchers, DefendMage,
    Speed, Population, Carry, GrainCosts, IronCosts, SecondCosts, 0, Persistence, PopulationKills, SpaceCosts, Desc
   FROM make_soldier WHERE kind = Type % 1000),
  Disposable = 0,
  ModeID = Type,
  IconID = Type;

-- Nobody trains mercenaries: they come with an item, fight like others of their kind and don't come back from the
-- infirmary.
UPDATE base_soldier SET
  PreBuildingID = 0, PreBuildingLevel = 0, FeatureName = 'Fights for whoever pays', Population = 1, Disposable = 1,
  Desc = 'Serves the lord who pays best, and serves him well.'
  WHERE RaceType = 3;

-- The people of the mammoth fight for the world boss only. They are many, and each is strong only behind it.
UPDATE base_soldier SET
  (FeatureName, PreBuildingID, PreBuildingLevel, AttackDamage, Damage, DefendInfantry, DefendCavalry, DefendArchers,
    DefendMage, Speed, Population, Carry, GrainCosts, IronCosts, SecondCosts, TreatCosts, Persistence, PopulationKills,
    SpaceCosts, Disposable, Desc) =
  (SELECT 'Follows the mammoth', 0, 0, AttackDamage / 3, Damage, DefendInfantry / 3, DefendCavalry / 3,
    DefendArchers / 3, DefendMage / 3, Speed, Population, Carry, GrainCosts, IronCosts, SecondCosts, 0, 1, 0, 0, 0,
    'They came over the ice with the first mammoth, and they will leave with the last one.'
   FROM make_soldier WHERE kind = Type / 10 % 100 * 10)
  WHERE RaceType = 4;

-- Lord Varn's own guard, in red and black. Two of them are worth three others.
UPDATE base_soldier SET
  FeatureName = 'Guards Lord Varn', PreBuildingID = 0, PreBuildingLevel = 0, AttackDamage = AttackDamage * 3 / 2,
  Damage = Damage * 3 / 2, DefendInfantry = DefendInfantry * 3 / 2, DefendCavalry = DefendCavalry * 3 / 2,
  DefendArchers = DefendArchers * 3 / 2, DefendMage = DefendMage * 3 / 2, Population = 1, TreatCosts = 0,
  Desc = 'He has sworn to fall before his lord does.'
  WHERE RaceType = 7;
-- His riders can do little against a gate with people behind it.
UPDATE base_soldier SET AttackDamage = 8 WHERE Type = 127130;
-- His archers fear nothing more than riders.
UPDATE base_soldier SET DefendCavalry = 4 WHERE Type = 127140;
