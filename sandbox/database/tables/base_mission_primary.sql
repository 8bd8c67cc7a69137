-- The written missions, and between them upgrades of all buildings in turn. The hall is always ahead of the others.
INSERT INTO make_mission
  SELECT mission, 0, 0, Link, ID, 1, level, 0, 0, 0, 2, 1, 0, name || ': level ' || level,
    'Upgrade your ' || lower(name) || ' to level ' || level || '.', name || ': level ' || level
  FROM (SELECT mission, Link, ID, name, CASE ID WHEN 10000 THEN 3 + (k + 5) / 6 ELSE 2 + k / 6 END AS level
    FROM (SELECT 17000 + n + more AS mission, n + more AS k
        FROM step, (SELECT 0 AS more UNION SELECT 120) WHERE n + more BETWEEN 31 AND 211)
      JOIN make_goal ON nr = k % 10)
  WHERE mission NOT IN (SELECT Id FROM make_mission);

-- Five missions are worth a little more than a lord's level, so the lord is always ahead of the hall. Besides, each
-- brings grain, iron and one thing more.
INSERT INTO base_mission_primary
  SELECT Id, Type, FinishType, Name, Desc, Link, JudgeId1, JudgeId2, Judge1value1, Judge1value2, Judge2value1, Judge2value2,
    CASE Id WHEN 17000 THEN 300 ELSE 50 + (50 * lord * lord + 5 * lord * lord * lord) * 3 / 10 END,
    300 * lord, 300 * lord,
    CASE WHEN extra IN (1, 2) THEN 1000 * lord ELSE 0 END, CASE extra WHEN 3 THEN 100 * lord ELSE 0 END,
    CASE extra WHEN 4 THEN 10 * lord ELSE 0 END, CASE extra WHEN 5 THEN 10 + lord ELSE 0 END,
    CASE extra WHEN 0 THEN 15014 ELSE 0 END, CASE extra WHEN 0 THEN 1 ELSE 0 END,
    ServiceKey, EventKey, buttonUnlockId, Hint
  FROM (SELECT *, 3 + (Id - 17000) / 5 AS lord,
      CASE Id WHEN 17001 THEN 1 WHEN 17004 THEN 3 WHEN 17005 THEN 1 WHEN 17037 THEN 4 ELSE Id % 6 END AS extra
    FROM make_mission)
  ORDER BY Id;
