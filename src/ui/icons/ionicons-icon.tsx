import Ionicons from '@expo/vector-icons/Ionicons';
import { createVectorIcon } from './create-vector-icon';

export const IoniconsIcon = createVectorIcon(Ionicons, { displayName: 'IoniconsIcon' });
