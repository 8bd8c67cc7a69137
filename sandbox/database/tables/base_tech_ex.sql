-- The first levels are cheap: whoever begins has little that they could improve. A later technology costs more from its
-- first level on. From level 8 on the economy is dear, and from level 2 on the army asks for exploit. The first
-- technology of the army is felt most, so its further levels are dearer; the second comes after a few fights.
INSERT INTO base_tech_ex
  SELECT (techId - 14000) * 120 + n, techId, n, (400 + 40 * unlockLevel) * n * (n + 1) / 2 * (1 + n * n / 50) * MIN(n, 4) / 4,
    CASE WHEN n < 2 THEN 0 WHEN techId = 14006 THEN MIN(10 * n * n * n * n * n, 2000000000) ELSE (10 + unlockLevel) * n * n * n / 5 END,
    25 * (10 + unlockLevel) * n * n / (25 + n)
  FROM base_tech, step;
