import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';

/** The signs of the phone's own bars, above and below the page: light ones on a dark page, else as the theme has it. */
export const SystemBars = ({ style }: { style: 'auto' | 'light' }) => (
  <>
    <StatusBar style={style} />
    <NavigationBar style={style} />
  </>
);
