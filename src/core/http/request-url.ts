import axios, { type AxiosRequestConfig } from 'axios';

const ABSOLUTE_URL = /^https?:\/\//i;

function joinUrl(base = '', path = ''): string | undefined {
  if (!base || !path || ABSOLUTE_URL.test(path)) return path || base || undefined;
  return `${base.replace(/\/$/, '')}/${path.replace(/^\//, '')}`;
}

export function resolveRequestUrl(config?: AxiosRequestConfig): string | undefined {
  if (!config) return undefined;
  try {
    return axios.getUri(config) || undefined;
  } catch {
    return joinUrl(config.baseURL, config.url);
  }
}
