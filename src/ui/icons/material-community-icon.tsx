import { createAppIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const MaterialCommunityIcon = createAppIcon(glyphs.materialCommunity, {
  displayName: 'MaterialCommunityIcon',
});
