-- The lord's levels. Whom he chooses first is his only hero for a while, and each who comes later can lead a troop.
-- The temple opens its first floor at level 30 and its last at level 120.
INSERT INTO base_role_cfg
  SELECT n, CASE n WHEN 1 THEN 0 ELSE 50 * n * n + 5 * n * n * n END, n / 40,
    CASE WHEN n < 4 THEN 1 WHEN n = 4 THEN 4 ELSE 6 + n / 5 END, 1 + n / 15, 2 + n / 15, max(7, 6 + n / 5),
    1 + n / 12, 3 + n / 20, 2 + n / 20, 10000 * n, max(1, (n - 30) * 98 / 90 + 1)
  FROM step;
INSERT INTO base_trial_require
  SELECT n, (SELECT min(Level) FROM base_role_cfg WHERE Level >= 30 AND CharlangeLevel >= n) FROM step WHERE n <= 99;
