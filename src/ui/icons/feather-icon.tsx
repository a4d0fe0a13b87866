import Feather from '@expo/vector-icons/Feather';
import { createVectorIcon } from './create-vector-icon';

export const FeatherIcon = createVectorIcon(Feather, { displayName: 'FeatherIcon' });
