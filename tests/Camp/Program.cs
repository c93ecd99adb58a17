/*
 * Checks that each folder holds a battle.json before the first is fought, then prints the courses
 * in turn.
 */
using Sixways.Camp;

if (args.Length == 0 || !args.All(folder => File.Exists(Path.Combine(folder, "battle.json"))))
{
    Console.Error.WriteLine("Usage: scripts/camp FOLDER...   each with a battle.json");
    return 2;
}
foreach (var folder in args)
    Console.Out.Write(RecordedBattle.Read(folder).Course());
return 0;
