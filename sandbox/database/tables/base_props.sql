INSERT INTO base_props (id, name, type, max, effect, useLevel, applyUse, money, desc)
  SELECT 15050 + n, 'VIP Seal ' || n, 1, 1, n, 1, 1, 0, 'Raises you to VIP level ' || n || '.' FROM step WHERE n <= 9;

-- Twenty souls of a hero call the hero to you, in a grade that suits the growth.
INSERT INTO base_props (id, name, type, max, effect, useLevel, applyUse, money, desc, combine, heroid)
  SELECT HeroSoulId, 'Soul of ' || Name, 3, 9999, growth, 1, 1, 0, 'Gather 20 of them, and ' || Name || ' joins you.', 20,
    heroId * 100 + CASE WHEN growth < 1.1 THEN 21 WHEN growth < 1.3 THEN 31 WHEN growth < 1.5 THEN 41 ELSE 51 END
  FROM base_hero NATURAL JOIN make_hero WHERE HeroSoulId > 0;
