import { fireEvent, render, screen } from '@testing-library/react-native';
import { UserAvatar } from './user-avatar';

it('shows the initial and calls onError once when a picture fails to load, then loads a new URL', async () => {
  const onError = jest.fn();
  const avatar = (url?: string) => <UserAvatar avatarUrl={url} fallbackText="A" onError={onError} />;
  const picture = () => screen.queryByTestId('avatar-picture');
  const { rerender } = await render(avatar('http://old'));
  const failing = screen.getByTestId('avatar-picture');
  await fireEvent(failing, 'error');
  expect(screen.getByText('A')).toBeOnTheScreen();
  await rerender(avatar('http://old'));
  expect(picture()).toBeNull();
  expect(onError).toHaveBeenCalledTimes(1);

  await rerender(avatar('http://new'));
  await fireEvent(screen.getByTestId('avatar-picture'), 'load');
  await fireEvent(screen.getByTestId('avatar-picture'), 'loadEnd');
  expect(picture()).toBeOnTheScreen();
  expect(onError).toHaveBeenCalledTimes(1);

  await rerender(avatar());
  expect(screen.getByText('A')).toBeOnTheScreen();
});
