-- Ten steps for each type.
INSERT INTO base_fruition
  SELECT 16000 + 10 * (Type - 1) + n - 1, Type, replace(desc, '#', need), name || ' ' || n, 5 * n * (n + 1) / 2, need
  FROM (SELECT Type, name, desc, n, CASE n WHEN 1 THEN need1 WHEN 2 THEN need2 WHEN 3 THEN need3 WHEN 4 THEN need4
      WHEN 5 THEN need5 WHEN 6 THEN need6 WHEN 7 THEN need7 WHEN 8 THEN need8 WHEN 9 THEN need9 ELSE need10 END AS need
    FROM make_fruition, step WHERE n <= 10)
  ORDER BY Type, n;
