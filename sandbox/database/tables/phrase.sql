-- Phrases that are put together from others.
INSERT INTO phrase
  SELECT 'Soul of ' || en, ch || '之魂', tw || '之魂', 'روح ' || sa, 'Linh hồn ' || vn
  FROM phrase JOIN base_hero ON Name = en WHERE HeroSoulId > 0;
INSERT INTO phrase
  SELECT 'Gather # of them, and ' || en || ' joins you.', '集齐 # 个，' || ch || '便会加入你。', '集齊 # 個，' || tw || '便會加入你。',
    'اجمع # منها فينضم إليك ' || sa || '.', 'Gom đủ # cái, ' || vn || ' sẽ gia nhập bạn.'
  FROM phrase JOIN base_hero ON Name = en WHERE HeroSoulId > 0;
INSERT OR IGNORE INTO phrase
  SELECT 'Upgrade ' || name || ' to #', ch || '升到 # 级', tw || '升到 # 級', 'ارفع ' || sa || ' إلى #',
    'Nâng ' || lower(vn) || ' lên cấp #'
  FROM phrase JOIN make_goal ON name = en COLLATE NOCASE;
