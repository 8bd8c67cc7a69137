-- Members and officers, the price of the level, and how far technologies may go.
INSERT INTO base_Alliance
  SELECT n, 15 + 5 * n, 1 + n / 4, 2 + n / 2, 4 + n, 50 * (n - 1) * n, 100000 * (n - 1) * n, 12 * n
  FROM step WHERE n <= 10;

-- What the next level of a technology costs, from level 0 on.
INSERT INTO base_AllianceTechUpgrade SELECT 4000 * n + 1000 * n * n FROM step ORDER BY n;
