-- Two trials on each floor, 0 defence and 1 attack. They are led by those whom no lord can recruit, in turns; their
-- grade rises every twenty floors.
INSERT INTO base_trial
  SELECT 2 * floor + type - 1, floor, type,
    (11101 + (floor + 2 * type) % 5) * 100 + 10 * ((floor - 1) / 20 + 1) + (floor - 1) % 20 / 4 + 1,
    min(120, 30 + floor), (120 + floor % 3) * 1000 + CASE type WHEN 0 THEN 120 ELSE 20 END + floor / 3 % 4 * 10,
    200 + 60 * floor + 4 * floor * floor, CASE type WHEN 0 THEN 15010 ELSE 15012 END,
    CASE type WHEN 0 THEN 50 + 10 * floor ELSE 15000 + 7500 * floor END
  FROM (SELECT n AS floor FROM step WHERE n <= 99), (SELECT n - 1 AS type FROM step WHERE n <= 2)
  ORDER BY floor, type;

-- A golden, a silver and an iron chest for the best of each floor.
INSERT INTO base_trial_award
  SELECT n, 15013, 20 + n, 15010, 100 + 5 * n, 15013, 10 + n / 2, 15010, 50 + 2 * n, 15012, 10000 + 1000 * n, 15000,
    1 + n / 10
  FROM step WHERE n <= 99;
