import { createVectorIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const MaterialCommunityIcon = createVectorIcon(glyphs.materialCommunity, {
  displayName: 'MaterialCommunityIcon',
});
