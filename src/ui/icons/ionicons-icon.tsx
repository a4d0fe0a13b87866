import { createAppIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const IoniconsIcon = createAppIcon(glyphs.ionicons, { displayName: 'IoniconsIcon' });
