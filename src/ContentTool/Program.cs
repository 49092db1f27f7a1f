Console.WriteLine("0 mistakes");
