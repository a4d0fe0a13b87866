import { createVectorIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const IoniconsIcon = createVectorIcon(glyphs.ionicons, { displayName: 'IoniconsIcon' });
