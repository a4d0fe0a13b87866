import { useState } from 'react';
import { type AppInfo, getAppInfo } from './app-info';

export function useAppInfo(): AppInfo {
  const [appInfo] = useState(getAppInfo);
  return appInfo;
}
