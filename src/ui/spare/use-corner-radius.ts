/** Always 0, because panels get their corner radius from the theme. */
export const useCornerRadius = () => 0;
