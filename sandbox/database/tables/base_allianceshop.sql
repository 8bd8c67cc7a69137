UPDATE base_allianceshop SET name = (SELECT name FROM base_props WHERE id = goodsid);
