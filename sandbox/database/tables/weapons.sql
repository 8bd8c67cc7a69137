-- Four suits of six pieces, each in six qualities: suit 1 to 6 are the wolf's, 7 to 12 the eagle's, 13 to 18 the lion's
-- and 19 to 24 the dragon's. The weapon of a suit has the suit's number, its other pieces follow in hundreds.
CREATE TEMP TABLE suit AS
  SELECT 6 * (suit - 1) + quality AS suitType, quality, suit AS rank, type,
    CASE type WHEN 1 THEN name1 WHEN 2 THEN name2 WHEN 3 THEN name3 WHEN 4 THEN name4 WHEN 5 THEN name5 ELSE name6 END
      AS name
  FROM make_suit, (SELECT n AS quality FROM step WHERE n <= 6), (SELECT n AS type FROM step WHERE n <= 6);

-- Each piece has a picture of its own number.
INSERT INTO base_weapon
  SELECT 100 * (type - 1) + suitType, 100 * (type - 1) + suitType, name, type, quality,
    suitType, 0,
    attack * power, CASE attack WHEN 0 THEN 0 ELSE growth END, defence * power, CASE defence WHEN 0 THEN 0 ELSE growth END,
    command * power, CASE command WHEN 0 THEN 0 ELSE growth END, speed * power, CASE speed WHEN 0 THEN 0 ELSE growth END,
    desc
  FROM (SELECT *, 10 * quality * (1 + rank) AS power, 1.008 + 0.002 * quality + 0.002 * rank AS growth FROM suit)
    NATURAL JOIN make_weapon
  ORDER BY type, suitType;

-- Two matching pieces bring attack, the next two defence, the last two command.
INSERT INTO base_suitWeapon
  SELECT 3 * (suitType - 1) + pair, suitType, 100 + suitType, 200 + suitType, 300 + suitType, 400 + suitType,
    500 + suitType, CASE pair WHEN 1 THEN bonus ELSE 0 END, CASE pair WHEN 2 THEN bonus ELSE 0 END,
    CASE pair WHEN 3 THEN bonus ELSE 0 END
  FROM (SELECT suitType, 30 * quality * (1 + rank) AS bonus FROM suit WHERE type = 1),
    (SELECT n AS pair FROM step WHERE n <= 3)
  ORDER BY suitType, pair;

-- Chances are in 1/10000.
INSERT INTO base_upgradeWeapon
  SELECT n, n, 400 * n + 40 * n * n, max(2500, 10100 - 100 * n), 1 + n / 4, max(5000, 10050 - 50 * n) FROM step;
INSERT INTO base_weaponQualityImprove
  SELECT n, n + 1, 500 * n * n, 9000 - 1000 * n, 30 * n * n, 10000 - 500 * n, 20 * n FROM step WHERE n <= 5;
