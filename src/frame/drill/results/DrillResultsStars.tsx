import { StarIcon } from "../../icons/StarIcon";

const places = [1, 2, 3, 4, 5];

/** Five places for stars. Those that were earned light up one after the other. */
export function DrillResultsStars({ stars }: { stars: number }) {
  return (
    <div className="DrillResults__Stars" role="img" aria-label={`${stars} / 5`}>
      {places.map((place) => (
        <div key={place}>
          <StarIcon />
          {place <= stars && (
            <div className="DrillResults__LitStar" style={{ animationDelay: `${300 * (place - 1)}ms` }}>
              <StarIcon color="var(--accent)" />
            </div>
          )}
        </div>
      ))}
    </div>
  );
}
