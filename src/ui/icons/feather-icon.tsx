import { createAppIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const FeatherIcon = createAppIcon(glyphs.feather, { displayName: 'FeatherIcon' });
