import { Platform } from 'react-native';

/**
 * Browsers would otherwise fill in the email and the password that the user signs in with. Phones only do that on
 * request, but would offer to generate a new password.
 */
export const WIFI_PASSWORD_AUTOFILL = Platform.OS === 'web' ? 'new-password' : undefined;
