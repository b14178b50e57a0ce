/** To one decimal, halves upward. */
export function roundRating(rating: number): number {
  return Math.round(rating * 10) / 10;
}

/** "4,3/5" */
export function formatRating(rating: number): string {
  return `${String(roundRating(rating)).replace('.', ',')}/5`;
}

/** The mean of the features that are rated; 0 before the first. */
export function overallRating(ratings: number[]): number {
  const given = ratings.filter(Boolean);
  return given.length > 0 ? roundRating(given.reduce((sum, rating) => sum + rating) / given.length) : 0;
}

/** What a row of stars shows of it, each full, half or empty: 3.7 is four full ones. */
export function ratingInStars(rating: number): number {
  const whole = Math.floor(rating);
  const rest = rating - whole;
  if (rest <= 0.25) return whole;
  return rest < 0.51 ? whole + 0.5 : whole + 1;
}
