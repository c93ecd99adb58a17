using System.Globalization;

namespace Sixways.Rules;

/// <summary>The parameters of a tutorial's steps, and the conditions of its tasks that a row can answer by itself.</summary>
public static class GuideRows
{
    private const string MainLineMark = "mianlineId";

    extension(GuideStepEntity step)
    {
        /// <summary>The seconds before the step shows.</summary>
        public float startTime =>
            float.TryParse(step.GetGameStringByKey("time"), NumberStyles.Float, CultureInfo.InvariantCulture, out var time) ? time : 0;

        /// <summary>The path of the object that the step waits for and points at.</summary>
        public string targetKey => step.GetGameStringByKey("key") ?? "";

        /// <summary>The path of an object whose presence completes the step.</summary>
        public string passKey => step.GetGameStringByKey("passKey") ?? "";

        public bool IsWaitUI() => step.targetKey != "";

        public string? GetGameStringByKey(string key) => step.StartData.LastOrDefault(parameter => parameter.Key == key)?.Value;

        /// <summary>The fallback is for an absent key; a text that is no number gives 0.</summary>
        public int GetGameIntByKey(string key, int fallback = 0) =>
            step.GetGameStringByKey(key) is { } text ? WholeIn(text) ?? 0 : fallback;
    }

    extension(GuideTaskEntity task)
    {
        public bool IsLevel(int playerLevel) => playerLevel >= task.Level && !task.IsOverLevel(playerLevel);

        public bool IsOverLevel(int playerLevel) => task.LevelLimit >= 1 && playerLevel > task.LevelLimit;

        public bool IsMainLineId(int currentTaskId) =>
            !task.Page.Contains(MainLineMark) || WholeIn(task.Page.Split('|').ElementAtOrDefault(1)) == currentTaskId;

        /// <summary>The task's steps by number. A number's first row is the common one; a later row replaces it for its own lord.</summary>
        public OrderedDictionary<int, GuideStepEntity> StepsFor(int lordType, IEnumerable<GuideStepEntity> allSteps)
        {
            var steps = new OrderedDictionary<int, GuideStepEntity>();
            foreach (var step in allSteps.Where(step => step.Id == task.Id))
            {
                if (!steps.TryAdd(step.Step, step) && step.RoleId == lordType)
                    steps[step.Step] = step;
            }
            return steps;
        }
    }

    private static int? WholeIn(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
