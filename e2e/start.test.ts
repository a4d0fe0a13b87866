import { test } from 'node:test';
import { withApp } from './app.ts';

test('the app starts', () =>
  withApp({}, async ({ page }) => {
    await page.getByText('Qel').waitFor();
  }));
