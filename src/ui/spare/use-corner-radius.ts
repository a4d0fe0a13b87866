/** The radius of the screen's own corners; the panels have theirs from the theme. */
export const useCornerRadius = () => 0;
