namespace Sixways.LocalServer;

/// <summary>A role has been created: the moment for first gifts and for sections that depend on tables or the time.</summary>
public sealed record NewPlayer;

/// <summary>The account is to look as if it had been played up to this level, for an advanced start.</summary>
public sealed record Growing(int Level);

/// <summary>The login data are about to be sent.</summary>
public sealed record LoggingIn;

/// <summary>
/// The player goes on by a new connection, without a login. What only the connected are told, and no section holds, may have been lost
/// meanwhile: whoever tells it tells here how it stands.
/// </summary>
public sealed record LineRestored;

/// <summary>Comes before every command, after the daily reset: the moment to settle what grows or ends with time.</summary>
public sealed record TimePassed;

/// <summary>
/// The page of a day is closed, with the player's first command after it: the daily sections are those of that day. Whoever holds what was
/// reached and not taken takes it for the player here, by the code of the player's own command, and it comes by letter. The page is closed
/// again after a fight that midnight has overtaken, so note there what has been taken.
/// </summary>
/// <param name="DaysPassed">
/// One more than the days on which the player was away afterwards; 0 for a page that is closed again, or on which only others have written.
/// </param>
public sealed record DayOver(int DaysPassed);

/// <summary>
/// The client is about to see a date, at a login or when it has changed: the moment to write down what follows from it. A wrong clock may
/// come back to a day that has been, so nothing is given here.
/// </summary>
public sealed record TellingDate;

/// <summary>A day begins with the player's first command on it: the moment to give and to pay what each day brings once.</summary>
public sealed record NewDay(int DaysPassed);

/// <summary>The time sync is about to be sent; features add their switches and windows to <paramref name="Data"/>.</summary>
public sealed record TellingTime(JsonValue Data);

/// <summary>A command has run without a refusal.</summary>
public sealed record CommandDone(int Code);

/// <summary>Items are being given. A feature that keeps this kind outside the bag stores them and sets <see cref="Taken"/>.</summary>
public sealed record Giving(int Item, long Count)
{
    public bool Taken { get; set; }
}

public sealed record ItemGained(int Item, long Count);

public sealed record ItemSpent(int Item, long Count);

public sealed record LevelGained(int From, int To)
{
    public bool Passes(int level) => From < level && level <= To;
}

/// <summary>Somebody was called at the Hero Altar, or so many were.</summary>
public sealed record HeroesCalled(int Draws);

/// <summary>Somebody new is among the player's heroes.</summary>
public sealed record HeroJoined(int Hero);

/// <summary>A hero has reached this star.</summary>
public sealed record StarGained(int Hero, int Stars);

/// <summary>Stamina that would have come back, had there been room for it.</summary>
public sealed record StaminaOverflowed(long Points);

/// <summary>
/// A hero's attributes are being summed up; hallows, artifacts and the like add what the hero's own record does not tell.
/// </summary>
public sealed record ReckoningHero(JsonValue Hero, AttributeSet Attributes);

/// <summary>The lord's attributes are being summed up; sets of gear and the like add what the lord's own growth does not.</summary>
public sealed record ReckoningLord(JsonValue Lord, AttributeSet Attributes);

/// <summary>A payment has been confirmed, and its diamonds and VIP score are given; the items follow.</summary>
public sealed record Purchased(Product Product, JsonValue Order)
{
    public List<RewardInfo> Rewards { get; } = [.. Product.Rewards];
}
