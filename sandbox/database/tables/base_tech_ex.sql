-- A later technology costs more from its first level on. Exploit is asked for from level 10.
INSERT INTO base_tech_ex
  SELECT (techId - 14000) * 120 + n, techId, n, (400 + 40 * unlockLevel) * n * (n + 1) / 2,
    CASE WHEN n < 10 THEN 0 ELSE (2 + unlockLevel / 4) * n * n / 10 END,
    (10 + unlockLevel) * n * n + n * n * n / 10
  FROM base_tech, step;
