-- Between the written missions come upgrades of all buildings in turn. The hall is always ahead of the others.
INSERT INTO make_mission
    (Id, Type, FinishType, Link, JudgeId1, Judge1value1, Judge1value2, ServiceKey, EventKey, Desc, Hint)
  SELECT mission, 0, 0, Link, ID, 1, level, 2, 1, BuildingDesc, 'Upgrade ' || name || ' to ' || level
  FROM (SELECT mission, Link, ID, name, CASE ID WHEN 10000 THEN 9 + tens ELSE 5 + tens * 6 / 5 END AS level
    FROM (SELECT 17054 + n + more AS mission, (n + more - 1) / 10 AS tens
        FROM step, (SELECT 0 AS more UNION SELECT 120) WHERE n + more <= 157)
      JOIN make_goal ON nr = mission % 10) JOIN base_building USING (ID)
  WHERE mission NOT IN (SELECT Id FROM make_mission);

-- Five missions are worth a little more than a lord's level, so the lord is always ahead of the hall. Besides, each
-- brings grain, iron and one thing more. Where nothing is written, that grows with the lord. The first one and the victory
-- over the captain end a level.
CREATE TEMP TABLE mission_of_lord AS SELECT Id AS mission, 3 + (Id - 17000) / 5 AS lord FROM make_mission;
UPDATE make_mission
  SET (Grain, Iron, Gift, GiftCount) =
    (SELECT 300 * lord, 300 * lord,
        CASE Id % 6 WHEN 0 THEN 15014 WHEN 3 THEN 'exploit' WHEN 4 THEN 'souls' WHEN 5 THEN 'diamonds' ELSE 'coins' END,
        CASE Id % 6 WHEN 0 THEN 1 WHEN 3 THEN 100 * lord WHEN 4 THEN 10 * lord WHEN 5 THEN 10 + lord ELSE 400 * lord END
      FROM mission_of_lord WHERE mission = Id)
  WHERE Gift IS NULL;
INSERT INTO base_mission_primary
  SELECT Id, Type, FinishType, Hint, Desc, Link, JudgeId1, JudgeId2, Judge1value1, Judge1value2, Judge2value1, Judge2value2,
    CASE Id WHEN 17000 THEN 300 WHEN 17010 THEN 50 WHEN 17014 THEN 50 ELSE
      (50 + (50 * lord * lord + 5 * lord * lord * lord) * 3 / 10) * CASE Id WHEN 17011 THEN 2 ELSE 1 END END, Grain, Iron,
    CASE Gift WHEN 'coins' THEN GiftCount ELSE 0 END, CASE Gift WHEN 'exploit' THEN GiftCount ELSE 0 END,
    CASE Gift WHEN 'souls' THEN GiftCount ELSE 0 END, CASE Gift WHEN 'diamonds' THEN GiftCount ELSE 0 END,
    CAST(Gift AS INTEGER), CASE WHEN Gift + 0 > 0 THEN GiftCount ELSE 0 END,
    ServiceKey, EventKey, buttonUnlockId, Hint
  FROM make_mission JOIN mission_of_lord ON mission = Id
  ORDER BY Id;
