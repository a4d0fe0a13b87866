import { useAssets } from 'expo-asset';
import type { Ref } from 'react';
import { StyleSheet } from 'react-native';
import { WebView, type WebViewProps } from 'react-native-webview';
import { Logger } from '@/core/log/logger';
import { useReportedError } from '@/core/queries/use-reported-error';
import { buildSettings } from '@/platform/build-settings';
import { Box } from '@/ui/kit/box';

interface TemplateEditorWebviewProps extends Omit<WebViewProps, 'source'> {
  ref?: Ref<WebView<object>>;
  /** Page of the editor to show. */
  route?: string;
  /** "local" is the editor packaged with the app, "server" the one on the development server. */
  sourceFrom?: 'local' | 'server';
  /** Must end in "/#", because `route` is appended to it. */
  devServerUrl?: string;
}

const log = Logger.extend('TemplatePreview');

export function TemplateEditorWebview({
  route = '/templatePreview',
  sourceFrom = 'local',
  devServerUrl = buildSettings.templateEditorDevServer,
  renderLoading = () => <Box className="absolute inset-0 bg-[#f1f1f1]" />,
  style,
  onError,
  ...props
}: TemplateEditorWebviewProps) {
  const [assets, assetError] = useAssets([require('../../../../assets/html/templater.html')]);
  useReportedError(assetError ?? null, (error) => log.error('the packaged page is missing', error));
  const localUri = assets?.[0]?.localUri;
  const packagedPage = localUri ? `${localUri}?route=${route}` : undefined;
  const uri = sourceFrom === 'server' ? `${devServerUrl}${route}` : packagedPage;
  return (
    <WebView<object>
      startInLoadingState
      originWhitelist={['*']}
      // The packaged page is a file, and may load pictures from files.
      allowFileAccess
      allowFileAccessFromFileURLs
      webviewDebuggingEnabled={false}
      {...props}
      source={uri ? { uri } : undefined}
      renderLoading={renderLoading}
      style={[styles.page, style]}
      onError={(event) => {
        log.error('load error', event.nativeEvent);
        onError?.(event);
      }}
    />
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: 'transparent' } });
