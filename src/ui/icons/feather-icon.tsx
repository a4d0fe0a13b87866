import { createVectorIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const FeatherIcon = createVectorIcon(glyphs.feather, { displayName: 'FeatherIcon' });
