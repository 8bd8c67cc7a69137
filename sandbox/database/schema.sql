-- The tables of the packaged database. Many rows are read by position: keep the order of the columns, and add new ones
-- at the end. Rows are shown in the order in which the tables hold them.

-- What the client writes on the player's device.

CREATE TABLE account (
  id INTEGER PRIMARY KEY, userName TEXT, password TEXT, millisLast INTEGER, registered INTEGER
);
CREATE TABLE settings (
  key TEXT PRIMARY KEY, value TEXT
);
CREATE TABLE email (
  id INTEGER PRIMARY KEY, emailID INTEGER, type INTEGER, collect INTEGER, read INTEGER, roleID INTEGER, roleName TEXT,
  name TEXT, content TEXT, reportData BLOB, date INTEGER, serverID INTEGER, playerID INTEGER
);
CREATE TABLE payment (
  id INTEGER PRIMARY KEY, paymentID TEXT, status INTEGER, time INTEGER
);
CREATE TABLE tradeOrder (
  serverId INTEGER, roleId INTEGER, ID INTEGER, type INTEGER, unitPrice REAL, count INTEGER, tradeType INTEGER,
  tradeTime INTEGER,
  PRIMARY KEY (serverId, roleId, ID)
);

-- What is read whole or by one key.

CREATE TABLE heroTraining (
  id INTEGER PRIMARY KEY, timeType INTEGER, beganTime INTEGER
);
CREATE TABLE goods (
  id INTEGER PRIMARY KEY, price REAL, count INTEGER, addition INTEGER
);
CREATE TABLE message_push (
  id INTEGER PRIMARY KEY, type INTEGER, name TEXT, content TEXT, time INTEGER
);
CREATE TABLE dialog (
  statusCode INTEGER PRIMARY KEY, msgInfo TEXT, msgType INTEGER
);
CREATE TABLE base_var (
  key TEXT PRIMARY KEY, value TEXT
);
CREATE TABLE base_txt (
  forbidden TEXT
);
CREATE TABLE base_role_name (
  surnName TEXT, boy TEXT, girl TEXT
);
CREATE TABLE base_translate (
  id INTEGER PRIMARY KEY, tname TEXT, fname TEXT, row TEXT, rowid INTEGER, ch TEXT, en TEXT, tw TEXT, sa TEXT, vn TEXT
);
CREATE TABLE base_translateUI (
  id INTEGER PRIMARY KEY, key INTEGER, ch TEXT, en TEXT, tw TEXT, sa TEXT, vn TEXT
);

-- Buildings: what they are, where they stand, and what each level costs and brings.

CREATE TABLE base_building (
  ID INTEGER PRIMARY KEY, BuildingName TEXT, ModelName TEXT, IconName TEXT, BuildingDesc TEXT
);
CREATE TABLE base_build_loc (
  Type INTEGER, Idx INTEGER, X REAL, Y REAL,
  PRIMARY KEY (Type, Idx)
);
CREATE TABLE base_hall (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER, UnlockID1 INTEGER,
  UnlockID2 INTEGER, BuildingCoolTime INTEGER, TechCoolTime INTEGER, Tax INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_storage (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER, StorageMax INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_house (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  PopulationMax INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_market (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER, SaleMax INTEGER,
  BlackBuyMax INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_seminary (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_infirmary (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  ReduceRecoverSpend REAL,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_piaza (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_tavern (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_wall (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  DefenseIncrease REAL, DefenseSpace INTEGER, BuildIncrease REAL, Persistence INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_camp (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  TraningIncrease REAL,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_farmland (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  PerHourProduction INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);
CREATE TABLE base_smeltland (
  ID INTEGER, BuildingLevel INTEGER, GrainRequire INTEGER, IronRequire INTEGER, UpgradeTime INTEGER,
  PerHourProduction INTEGER,
  PRIMARY KEY (ID, BuildingLevel)
);

-- Technologies.

CREATE TABLE base_tech (
  techId INTEGER PRIMARY KEY, TechName TEXT, InitLevel INTEGER, techType INTEGER, unlockLevel INTEGER,
  TechEffect INTEGER, LevelEffect INTEGER, IconId INTEGER, TechDesc TEXT
);
CREATE TABLE base_tech_ex (
  Id INTEGER, techId INTEGER, techLevel INTEGER, CoinCosts INTEGER, ExploitCosts INTEGER, TimeCosts INTEGER,
  PRIMARY KEY (techId, techLevel)
);

-- Heroes, soldiers and equipment.

CREATE TABLE base_hero (
  heroId INTEGER PRIMARY KEY, Name TEXT, Type TEXT, InitLevel INTEGER, AtkInit INTEGER, AtkIncrease INTEGER,
  DfdInit INTEGER, DfdIncrease INTEGER, CmdInit INTEGER, CmdIncrease INTEGER, HeroSoulId INTEGER, Desc TEXT
);
CREATE TABLE base_hero_ex (
  newId INTEGER PRIMARY KEY, Growth REAL, CoinCosts INTEGER, MoneyCosts INTEGER, InitSkill1 INTEGER, InitSkill2 INTEGER,
  InitSkill3 INTEGER
);
CREATE TABLE base_heroLevel (
  grade INTEGER, starLevel INTEGER, SoulCost INTEGER, SoulRate REAL, DismissSoul INTEGER, DismissHeroSoul INTEGER,
  DiamondCost INTEGER, DiamondRate REAL,
  PRIMARY KEY (grade, starLevel)
);
CREATE TABLE base_heroExp (
  level INTEGER PRIMARY KEY, Experience INTEGER
);
CREATE TABLE base_training (
  PayKind INTEGER, Hours INTEGER, Cost INTEGER, Spare INTEGER
);
CREATE TABLE base_skill (
  id INTEGER PRIMARY KEY, Grade INTEGER, Name TEXT, InitLevel INTEGER, MaxLevel INTEGER, InitEffect INTEGER,
  LevelEffect INTEGER, Coin INTEGER, IconId INTEGER, EffectType INTEGER, Desc TEXT
);
CREATE TABLE base_soldier (
  Type INTEGER PRIMARY KEY, Name TEXT, FeatureName TEXT, RaceType INTEGER, PreBuildingID INTEGER,
  PreBuildingLevel INTEGER, AttackDamage INTEGER, Damage INTEGER, DefendInfantry INTEGER, DefendCavalry INTEGER,
  DefendArchers INTEGER, DefendMage INTEGER, Speed INTEGER, Population INTEGER, Carry INTEGER, GrainCosts INTEGER,
  IronCosts INTEGER, SecondCosts INTEGER, TreatCosts INTEGER, Persistence INTEGER, PopulationKills INTEGER,
  SpaceCosts INTEGER, Disposable INTEGER, ModeID TEXT, IconID TEXT, Desc TEXT
);
CREATE TABLE base_weapon (
  ID INTEGER PRIMARY KEY, BaseId INTEGER, Name TEXT, Type INTEGER, Quality INTEGER, SuitType INTEGER,
  StrengthenLevel INTEGER, InitAtc INTEGER, AtcIncrease REAL, InitDfn INTEGER, DfnIncrease REAL, InitCMD INTEGER,
  CMDIncrease REAL, InitSpeed INTEGER, SpeedIncrease REAL, Desc TEXT
);
CREATE TABLE base_suitWeapon (
  ID INTEGER PRIMARY KEY, Weapon1Id INTEGER, Weapon2Id INTEGER, Weapon3Id INTEGER, Weapon4Id INTEGER, Weapon5Id REAL,
  Weapon6Id INTEGER, Attck INTEGER, Defense INTEGER, CMD REAL
);
CREATE TABLE base_upgradeWeapon (
  ID INTEGER PRIMARY KEY, UpgradeLevel INTEGER, CoinCost INTEGER, CoinProbability INTEGER, DiamondCost INTEGER,
  DiamondProbability INTEGER
);
CREATE TABLE base_weaponQualityImprove (
  ID INTEGER PRIMARY KEY, QualityLevel INTEGER, ExploitCost INTEGER, ExploitProbability INTEGER, DiamondCost INTEGER,
  DiamondProbability INTEGER, ImproveLevel INTEGER
);

-- The lord, VIP levels and props.

CREATE TABLE base_role_cfg (
  Level INTEGER PRIMARY KEY, Experience INTEGER, ExCityCount INTEGER, HeroCount INTEGER, OccupyCityCount INTEGER,
  OccupyWildCount INTEGER, MapTroopMax INTEGER, UnlockCopyCount INTEGER, CoolingHelpTimes INTEGER,
  ResourceHelpTimes INTEGER, ResourceTransCount INTEGER, CharlangeLevel INTEGER
);
CREATE TABLE base_vip (
  VipLevel INTEGER PRIMARY KEY, Diamond INTEGER, AutoChallengeCopy INTEGER, AutoDailyMission INTEGER, Worship INTEGER,
  Notify INTEGER, IronIncrease INTEGER, GrainIncrease INTEGER, CountCopy INTEGER, CountLevy INTEGER,
  CountLottery INTEGER, CountLotteryKing INTEGER, CountFriend INTEGER, CountEnemy INTEGER, CountHero INTEGER,
  AdditionLevy INTEGER, AdditionExploit INTEGER, CountQueueBuild INTEGER, CountQueueTech INTEGER
);
CREATE TABLE base_props (
  id INTEGER PRIMARY KEY, name TEXT, type INTEGER, max INTEGER, effect REAL, useLevel INTEGER, applyUse INTEGER,
  money INTEGER, desc TEXT, combine INTEGER, heroid INTEGER, item1 INTEGER, item2 INTEGER, item3 INTEGER,
  item1Num INTEGER, item2Num INTEGER, item3Num INTEGER
);

-- The map: wild land, wonders, and what lies in each block of cells.

CREATE TABLE base_wild (
  Id INTEGER PRIMARY KEY, Type INTEGER, Name TEXT, Desc TEXT
);
CREATE TABLE base_wild_ex (
  NewId INTEGER PRIMARY KEY, SoldierId1 INTEGER, SoldierId2 INTEGER, PropId1 INTEGER, PropId2 INTEGER, PropId3 INTEGER,
  PropId4 INTEGER, PropId5 INTEGER, WeaponId INTEGER, WeaponNum INTEGER
);
CREATE TABLE base_wonder_loc (
  WonderId INTEGER PRIMARY KEY, WonderName TEXT, Land INTEGER, ForthX INTEGER, ForthY INTEGER, ThirdX INTEGER,
  ThirdY INTEGER, NodeType INTEGER
);
CREATE TABLE base_wonder_dat (
  WonderId INTEGER PRIMARY KEY, TechId INTEGER, TechName TEXT, WonderName TEXT, NodeType INTEGER, Land INTEGER,
  SoldierId INTEGER, Count INTEGER, EquipId INTEGER, EquipCount INTEGER
);
CREATE TABLE base_map_block (
  blockType INTEGER, nodeId INTEGER, nodeType INTEGER, additionType INTEGER, additionRate INTEGER,
  PRIMARY KEY (blockType, nodeId)
);
CREATE TABLE base_map_outline (
  land INTEGER, blockId INTEGER, blockType INTEGER,
  PRIMARY KEY (land, blockId)
);

-- The temple's trials.

CREATE TABLE base_trial (
  Id INTEGER PRIMARY KEY, Level INTEGER, Type INTEGER, HeroId INTEGER, HeroLv INTEGER, SoldierId INTEGER,
  SoldierCt INTEGER, PropId INTEGER, PropCt INTEGER
);
CREATE TABLE base_trial_award (
  Id INTEGER PRIMARY KEY, PropId11 INTEGER, PropCt11 INTEGER, PropId12 INTEGER, PropCt12 INTEGER, PropId21 INTEGER,
  PropCt21 INTEGER, PropId22 INTEGER, PropCt22 INTEGER, PropId31 INTEGER, PropCt31 INTEGER, PropId32 INTEGER,
  PropCt32 INTEGER
);
CREATE TABLE base_trial_require (
  Id INTEGER PRIMARY KEY, RoleLv INTEGER
);

-- Alliances.

CREATE TABLE base_Alliance (
  AllianceLevel INTEGER PRIMARY KEY, MemberMax INTEGER, SecondLeaderMax INTEGER, ThirdLeaderMax INTEGER,
  FourthLeaderMax INTEGER, DiamondNeed INTEGER, CoinNeed INTEGER, TechMaxLevel INTEGER
);
CREATE TABLE base_AllianceTech (
  id INTEGER PRIMARY KEY, Name TEXT, EffectId INTEGER, IconId INTEGER, LevelEffect INTEGER, Desc TEXT
);
CREATE TABLE base_AllianceTechUpgrade (
  coincosts INTEGER
);
CREATE TABLE base_AllianceOfficial (
  OfficialID INTEGER PRIMARY KEY, OfficialName TEXT
);
CREATE TABLE base_AllianceAuthority (
  FuncID INTEGER PRIMARY KEY, OfficialID INTEGER
);
CREATE TABLE base_allianceshop (
  id INTEGER PRIMARY KEY, goodsid INTEGER, name TEXT, gold INTEGER, contribution INTEGER
);

-- Campaigns, missions, achievements and the prologue.

CREATE TABLE base_boss (
  Id INTEGER PRIMARY KEY, HeroId INTEGER, Grade INTEGER, Star INTEGER, Level INTEGER, SkillLv1 INTEGER,
  SkillLv2 INTEGER, SkillLv3 INTEGER
);
CREATE TABLE base_copy_select (
  Id INTEGER PRIMARY KEY, Name TEXT, NeedLevel INTEGER, IconId INTEGER, CommendLevel TEXT, Desc TEXT
);
CREATE TABLE base_copy (
  Id INTEGER, Type INTEGER, Toll INTEGER, X INTEGER, Y INTEGER, Name TEXT, BossId INTEGER, EnemyId INTEGER,
  EnemyCount INTEGER, EnemySize INTEGER, TroopSize INTEGER, Coin INTEGER, Experience INTEGER, Soul INTEGER,
  SoulProbability INTEGER, Desc TEXT, NPC1 TEXT, Player1 TEXT, NPC2 TEXT, Player2 TEXT, PassNPC1 TEXT, PassPlayer1 TEXT,
  PassNPC2 TEXT, PassPlayer2 TEXT,
  PRIMARY KEY (Id, Type, Toll)
);
CREATE TABLE base_lansquenet (
  id INTEGER, type INTEGER, soldier1 INTEGER, count1 INTEGER, coin1 INTEGER, soldier2 INTEGER, count2 INTEGER,
  coin2 INTEGER, soldier3 INTEGER, count3 INTEGER, coin3 INTEGER, soldier4 INTEGER, count4 INTEGER, money INTEGER,
  PRIMARY KEY (id, type)
);
CREATE TABLE base_mission_primary (
  Id INTEGER PRIMARY KEY, Type INTEGER, FinishType INTEGER, Name TEXT, Desc TEXT, Link INTEGER, JudgeId1 INTEGER,
  JudgeId2 INTEGER, Judge1value1 INTEGER, Judge1value2 INTEGER, Judge2value1 INTEGER, Judge2value2 INTEGER,
  Experience INTEGER, Grain INTEGER, Iron INTEGER, Coin INTEGER, Exploit INTEGER, Soul INTEGER, Money INTEGER,
  PropId INTEGER, PropCount INTEGER, ServiceKey INTEGER, EventKey INTEGER, buttonUnlockId INTEGER, Hint TEXT
);
CREATE TABLE base_mission_daily (
  Id INTEGER PRIMARY KEY, Desc TEXT, Type INTEGER
);
CREATE TABLE base_fruition (
  Id INTEGER PRIMARY KEY, Type INTEGER, Desc TEXT, Name TEXT, Money INTEGER, NeedNum INTEGER
);
CREATE TABLE base_prolusion (
  id INTEGER PRIMARY KEY, icon TEXT, music TEXT, role TEXT, desc TEXT
);

-- Gifts.

CREATE TABLE base_gift_vip (
  VipLevel INTEGER PRIMARY KEY, RewardCoin INTEGER, RewardGrain INTEGER, RewardIron INTEGER, RewardSoul INTEGER
);
CREATE TABLE base_gift_sgin (
  Date INTEGER PRIMARY KEY, Coin INTEGER, Money INTEGER, Exploit INTEGER, Soul INTEGER
);
CREATE TABLE base_gift_login (
  Days INTEGER PRIMARY KEY, Coin INTEGER, Soul INTEGER
);
CREATE TABLE base_gift_activity (
  Id INTEGER PRIMARY KEY, Demand INTEGER, Coin INTEGER, Money INTEGER, Grain INTEGER, Iron INTEGER
);
CREATE TABLE base_gift_level (
  Level INTEGER PRIMARY KEY, Property1Id INTEGER, Property2Id INTEGER, Property3Id INTEGER, Property4Id INTEGER,
  Property1Count INTEGER, Property2Count INTEGER, Property3Count INTEGER, Property4Count INTEGER
);
CREATE TABLE base_gift_invite (
  count INTEGER PRIMARY KEY, coin INTEGER, money INTEGER, soul INTEGER
);
CREATE TABLE regress (
  grain INTEGER, iron INTEGER, coin INTEGER, exploit INTEGER, soul INTEGER, money INTEGER, experience INTEGER,
  propsId INTEGER, propsCount INTEGER
);

-- For the formulas only: these tables are gone once the database is built.

CREATE TEMP TABLE step (
  n INTEGER PRIMARY KEY
);
INSERT INTO step WITH RECURSIVE number (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM number WHERE n < 120)
  SELECT n FROM number;
CREATE TEMP TABLE make_goods (
  language TEXT, id INTEGER, price REAL, count INTEGER, addition INTEGER, PRIMARY KEY (language, id)
);
CREATE TEMP TABLE make_building (
  ID INTEGER PRIMARY KEY, cost INTEGER, ironShare REAL, time INTEGER
);
CREATE TEMP TABLE make_hero (
  heroId INTEGER PRIMARY KEY, growth REAL, skill1 INTEGER, skill2 INTEGER, skill3 INTEGER
);
CREATE TEMP TABLE make_skill (
  nr INTEGER PRIMARY KEY, effectType INTEGER, effect INTEGER, name1 TEXT, name2 TEXT, name3 TEXT, desc TEXT
);
CREATE TEMP TABLE make_weapon (
  type INTEGER PRIMARY KEY, attack INTEGER, defence INTEGER, command INTEGER, speed INTEGER, desc TEXT
);
CREATE TEMP TABLE make_suit (
  suit INTEGER PRIMARY KEY, name1 TEXT, name2 TEXT, name3 TEXT, name4 TEXT, name5 TEXT, name6 TEXT
);
CREATE TEMP TABLE make_soldier (
  kind INTEGER PRIMARY KEY, FeatureName TEXT, PreBuildingLevel INTEGER, AttackDamage INTEGER, Damage INTEGER,
  DefendInfantry INTEGER, DefendCavalry INTEGER, DefendArchers INTEGER, DefendMage INTEGER, Speed INTEGER,
  Population INTEGER, Carry INTEGER, GrainCosts INTEGER, IronCosts INTEGER, SecondCosts INTEGER, Persistence INTEGER,
  PopulationKills INTEGER, SpaceCosts INTEGER, Desc TEXT
);
CREATE TEMP TABLE make_mission (
  Id INTEGER PRIMARY KEY, Type INTEGER, FinishType INTEGER, Link INTEGER, JudgeId1 INTEGER, Judge1value1 INTEGER,
  Judge1value2 INTEGER, JudgeId2 INTEGER, Judge2value1 INTEGER, Judge2value2 INTEGER, ServiceKey INTEGER,
  EventKey INTEGER, buttonUnlockId INTEGER, Grain INTEGER, Iron INTEGER, Gift TEXT, GiftCount INTEGER, Desc TEXT,
  Hint TEXT
);
CREATE TEMP TABLE make_goal (
  nr INTEGER PRIMARY KEY, ID INTEGER, Link INTEGER, name TEXT
);
CREATE TEMP TABLE make_fruition (
  Type INTEGER PRIMARY KEY, name TEXT, desc TEXT, need1 INTEGER, need2 INTEGER, need3 INTEGER, need4 INTEGER,
  need5 INTEGER, need6 INTEGER, need7 INTEGER, need8 INTEGER, need9 INTEGER, need10 INTEGER
);
CREATE TEMP TABLE make_gate (
  zone INTEGER, gate INTEGER, x INTEGER, y INTEGER, name TEXT, enemy1 INTEGER, enemy2 INTEGER, boss INTEGER,
  strength INTEGER, desc TEXT, npc1 TEXT, player1 TEXT, npc2 TEXT, player2 TEXT,
  PRIMARY KEY (zone, gate)
);
CREATE TEMP TABLE phrase (
  en TEXT PRIMARY KEY, ch TEXT, tw TEXT, sa TEXT, vn TEXT
);
CREATE TEMP TABLE make_translation (
  tname TEXT, fname TEXT, row TEXT
);
