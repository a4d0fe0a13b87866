import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Header } from './header';

const mockRouter = { canGoBack: jest.fn(), back: jest.fn(), dismissTo: jest.fn() };
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  get router() {
    return mockRouter;
  },
}));

const pressBack = () => fireEvent.press(screen.getByRole('button', { name: 'Back' }));

test('the back button goes back, or to the first screen without a history, or calls `onBack`', async () => {
  const { rerender } = await render(<Header title="Page" />);
  mockRouter.canGoBack.mockReturnValue(true);
  await pressBack();
  expect(mockRouter.back).toHaveBeenCalledTimes(1);

  mockRouter.canGoBack.mockReturnValue(false);
  await pressBack();
  expect(mockRouter.dismissTo).toHaveBeenCalledWith('/');

  const onBack = jest.fn();
  await rerender(<Header title="Page" onBack={onBack} />);
  await pressBack();
  expect(onBack).toHaveBeenCalledTimes(1);
  expect(mockRouter.back).toHaveBeenCalledTimes(1);
});

test('renders a number as title, and an element in place of the back button', async () => {
  const { rerender } = await render(<Header title={0} left="no element" />);
  expect(screen.getByRole('heading')).toHaveTextContent('0');
  expect(screen.getByRole('button', { name: 'Back' })).toBeOnTheScreen();

  await rerender(<Header title={null} left={<Text>mine</Text>} />);
  expect(screen.queryByRole('heading')).toBeNull();
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByText('mine')).toBeOnTheScreen();
});
